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
