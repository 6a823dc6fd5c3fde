namespace Engine.Widgets.Sorting;

/// <summary>A row that can be told its place in a table.</summary>
public interface ISortObject
{
    Widget Rect { get; }

    void SetIndex(int index) => Rect.ChildIndex = index;
}
