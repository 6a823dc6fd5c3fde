namespace Foundation.Identifiers;

/// <summary>A list of name tags that can be compared with others, by key or by the very same object.</summary>
public interface IGuidsList
{
    /// <summary>The members, each once.</summary>
    IReadOnlySet<GuidAsset> GetGuidsSet();

    /// <summary>Whether the other list holds every member of this one, as the same object.</summary>
    bool IsSubsetOf(IGuidsList other);

    /// <summary>Whether at least one of the keys is here.</summary>
    bool Contains(IGuidsList other);

    /// <inheritdoc cref="Contains(IGuidsList)"/>
    bool Contains(IReadOnlyCollection<string>? keys);

    /// <summary>Whether every one of the keys is here. No keys at all are not.</summary>
    bool ContainsAll(IGuidsList other);

    /// <inheritdoc cref="ContainsAll(IGuidsList)"/>
    bool ContainsAll(IReadOnlyCollection<string>? keys);

    /// <summary>Whether the keys are those of this list, no more and no less.</summary>
    bool Equals(IGuidsList other);

    /// <inheritdoc cref="Equals(IGuidsList)"/>
    bool Equals(IReadOnlyCollection<string>? keys);

    /// <summary>Whether this very object is a member.</summary>
    bool ContainsGuid(GuidAsset guid);

    bool ContainsGuid(string key);

    /// <summary>The first member with the same key.</summary>
    GuidAsset GetGuid(GuidAsset guid);

    /// <exception cref="InvalidOperationException">No member has the key.</exception>
    GuidAsset GetGuid(string key);
}

/// <summary>A list of name tags of one kind, in the order their data names them.</summary>
public class BaseGuidAssetList<T> : IGuidsList where T : GuidAsset
{
    private readonly List<T> _guids;
    private List<string>? _cachedKeys;

    public BaseGuidAssetList() : this([]) { }

    /// <param name="guids">Shared, not copied.</param>
    public BaseGuidAssetList(List<T> guids) => _guids = guids;

    /// <summary>The live list. Change it through the operations here, or <see cref="GetGuidsKeys"/> keeps returning the old list.</summary>
    public List<T> Guids => _guids;

    // Data may leave an entry empty or name one twice.
    private IEnumerable<T> Members => _guids.OfType<T>().Distinct();

    public void AddGuid(T guid)
    {
        _guids.Add(guid);
        _cachedKeys = null;
    }

    public void AddGuids(IEnumerable<T> guids)
    {
        _guids.AddRange(guids);
        _cachedKeys = null;
    }

    public void RemoveGuid(T guid)
    {
        _guids.Remove(guid);
        _cachedKeys = null;
    }

    public IReadOnlySet<GuidAsset> GetGuidsSet() => Members.ToHashSet<GuidAsset>();

    public bool IsSubsetOf(IGuidsList other) => GetGuidsSet().IsSubsetOf(other.GetGuidsSet());

    public string? GuidToKey(GuidAsset? guid) => guid?.Key;

    public List<string> GuidsToKeys(IGuidsList other) =>
        [.. other.GetGuidsSet().Select(guid => guid.Key).Where(key => !string.IsNullOrEmpty(key))];

    /// <summary>The keys of the members. Asked for often, so the same list is returned until a member is added or removed.</summary>
    public IReadOnlyList<string> GetGuidsKeys() => _cachedKeys ??= GuidsToKeys(this);

    public bool ContainsGuid(string key) => Find(key) != null;
    public bool ContainsGuid(GuidAsset guid) => _guids.Contains(guid);

    public bool Contains(IGuidsList other) => Contains(GuidsToKeys(other));
    public bool Contains(IReadOnlyCollection<string>? keys) => keys != null && keys.Any(ContainsGuid);

    public bool ContainsAll(IGuidsList other) => ContainsAll(GuidsToKeys(other));
    public bool ContainsAll(IReadOnlyCollection<string>? keys) => keys is { Count: > 0 } && keys.All(ContainsGuid);

    public bool Equals(IGuidsList other) => Equals(GuidsToKeys(other));

    public bool Equals(IReadOnlyCollection<string>? keys)
    {
        if (!ContainsAll(keys))
            return false;

        var unnamed = Members.ToHashSet();
        unnamed.ExceptWith(keys!.Select(key => Find(key)!));
        return unnamed.Count == 0;
    }

    public GuidAsset GetGuid(GuidAsset guid) => GetGuid(guid.Key);

    public GuidAsset GetGuid(string key) =>
        Find(key) ?? throw new InvalidOperationException($"'{key}' is not in the list [{string.Join(", ", _guids)}]");

    /// <summary>The members, each once, without the first one of each of the given keys.</summary>
    public List<T> GetGuids(IEnumerable<string> ignoredKeys)
    {
        var guids = Members.ToList();
        foreach (var key in ignoredKeys)
        {
            var index = guids.FindIndex(guid => guid.Key == key);
            if (index >= 0)
                guids.RemoveAt(index);
        }

        return guids;
    }

    private T? Find(string key) => string.IsNullOrEmpty(key) ? null : _guids.Find(guid => guid?.Key == key);
}

/// <summary>The tags by which pools, modifiers and data are found.</summary>
public sealed class GuidAssetList : BaseGuidAssetList<GuidAsset>
{
    public GuidAssetList() { }

    /// <inheritdoc/>
    public GuidAssetList(List<GuidAsset> guids) : base(guids) { }
}
