/*
 * Keeps items in a private hash table that Init refills entry by entry, so later additions to the
 * source don't show here.
 */
namespace Foundation.Collections;

/// <inheritdoc cref="IDataDictionary{T}"/>
public class DataDictionary<T> : IDataDictionary<T>
{
    private readonly Dictionary<string, T> _dictionary = [];

    public void Init(IReadOnlyDictionary<string, T> items)
    {
        // Without this, Add would throw on a key kept from before.
        _dictionary.Clear();
        foreach (var (key, item) in items)
            _dictionary.Add(key, item);
    }

    public void AddOrUpdate(string key, T item) => _dictionary.TryAdd(key, item);
    public T Get(string key) => _dictionary[key];
    public bool ContainsKey(string key) => _dictionary.ContainsKey(key);
    public void Remove(string key) => _dictionary.Remove(key);
    public int GetCount() => _dictionary.Count;
}
