using Engine.Objects;

namespace Engine.Widgets.Sorting;

/// <summary>Holds the rows that a sorting button brings into order.</summary>
public sealed class SortedContainer : Component
{
    public List<ISortObject> SortedObjects { get; init; } = [];
}
