namespace Engine.Widgets.Views;

/// <summary>A view that is told what to show. Data may arrive before the view has ever been seen.</summary>
public interface IDataView<in T> : IUIView
{
    void Init(T data);
}
