namespace Engine.Widgets.Texts;

/// <summary>
/// A growing array for the small values of a text. Lists of the framework would do as well, but for values of our own they are compiled
/// only when the game starts, and the first text has to wait for it.
/// </summary>
internal sealed class Store<T>
    where T : struct
{
    private T[] _items = new T[32];

    public int Count { get; private set; }

    public ref T this[int index] => ref _items[index];

    public void Add(in T item)
    {
        if (Count == _items.Length)
        {
            var larger = new T[Count * 2];
            Array.Copy(_items, larger, Count);
            _items = larger;
        }

        _items[Count++] = item;
    }

    public void Clear() => Count = 0;

    public void CutTo(int count) => Count = Math.Min(Count, count);
}
