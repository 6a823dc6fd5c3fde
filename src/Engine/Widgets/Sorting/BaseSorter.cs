using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets.Sorting;

/// <summary>Brings the rows of a table into an order. Only their places on the screen change, never the list.</summary>
/// <typeparam name="T">The view on each row.</typeparam>
public abstract class BaseSorter<T> : Component
    where T : Component
{
    private IReadOnlyList<T> _sortElements = [];

    /// <summary>Keeps this very list: what is added to it later is sorted too.</summary>
    public void SetSortElements(IReadOnlyList<T> rows) => _sortElements = rows;

    /// <summary>Rows with equal keys keep the order of the list, whichever way the others go.</summary>
    public void SortBy<TKey>(Func<T, TKey> key, bool ascending = true)
    {
        var rows = _sortElements.Where(row => Alive.Is(row));
        var index = 0;
        foreach (var row in ascending ? rows.OrderBy(key) : rows.OrderByDescending(key))
            row.Owner.ChildIndex = index++;
    }
}
