namespace Engine.Widgets.Texts;

/// <summary>
/// A growing array for the small values of a text. Lists of the framework would do the same, but for our own types they have to be compiled
/// at the start of the game, which delays the first text.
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
