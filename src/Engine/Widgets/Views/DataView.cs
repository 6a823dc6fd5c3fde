namespace Engine.Widgets.Views;

/// <summary>A view of given data, which may arrive before the view was first shown.</summary>
public interface IDataView<in T> : IUIView
{
    void Init(T data);
}

/// <summary>A view of one record: keeps it for <see cref="BaseUIView.UpdateView"/>.</summary>
public abstract class DataView<T> : BaseUIView, IDataView<T>
    where T : class
{
    /// <summary>Null until the view is given something to show.</summary>
    public T? Data { get; private set; }

    public virtual void Init(T data) => Data = data;
}
