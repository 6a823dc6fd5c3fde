namespace Foundation.Collections;

/// <summary>Keeps items under text keys.</summary>
public interface IDataDictionary<T>
{
    /// <summary>Forgets everything and takes over these items.</summary>
    void Init(IReadOnlyDictionary<string, T> items);

    /// <summary>Adds the item; one that is there already stays.</summary>
    void AddOrUpdate(string key, T item);

    /// <exception cref="KeyNotFoundException">Nothing has the key.</exception>
    T Get(string key);

    bool ContainsKey(string key);
    void Remove(string key);
    int GetCount();
}
