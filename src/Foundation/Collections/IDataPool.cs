namespace Foundation.Collections;

/// <summary>Hands out items in the order in which they came.</summary>
public interface IDataPool<T>
{
    /// <summary>Adds the same item several times.</summary>
    void Init(int size, T defaultValue);

    void Add(T item);

    /// <summary>Takes the oldest item out, or gives none.</summary>
    T? Get();

    bool HasItems();

    /// <summary>Removes the item wherever it stands.</summary>
    void Remove(T item);

    int GetCount();
}
