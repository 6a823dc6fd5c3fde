using System.Runtime.InteropServices;
using Foundation.Numbers;
using Foundation.Services;

namespace Game.World.Effects;

/// <summary>Keeps all modifiers of the world by their owners. A modifier counts when its tags are exactly the requested ones.</summary>
public interface IWorldModificatorsManager
{
    event Action<string, ITagsFloatModificator>? OnAddedModificator;

    event Action<string, ITagsFloatModificator>? OnRemovedModificator;

    void Init();

    void AddModificator(string ownerKey, ITagsFloatModificator? modificator, bool isCanDublicate);

    void AddModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators, bool isCanDublicate);

    /// <summary>
    /// Adds to what the owner has of this kind. Values add up when they are read, but each modifier stays one of its own: keep the one you
    /// give, and remove exactly that one.
    /// </summary>
    void AddOrUpdateModifier(string ownerKey, ITagsFloatModificator? modifier, bool mergeModificatorValues);

    void RemoveModificator(string ownerKey, ITagsFloatModificator? modificator);

    /// <summary>Removes the first modifier that has exactly these tags.</summary>
    void RemoveModificator(string ownerKey, IReadOnlySet<string>? modifier);

    void RemoveModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators);

    List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags);

    /// <summary>Those with exactly these tags, and those with the further ones as well.</summary>
    List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags, params string[] subTags);

    /// <summary>
    /// Applies the owner's modifiers to a value, without garbage: a table of ninety countries calls it thousands of times.
    /// </summary>
    /// <param name="subTag">Modifiers with this further tag count, too.</param>
    /// <param name="alsoTags">Modifiers with exactly these tags count as well, and twice if they are among the first.</param>
    float Modify(string ownerKey, float value, IReadOnlyList<string> tags, string? subTag = null, IReadOnlyList<string>? alsoTags = null);
}

/// <inheritdoc cref="IWorldModificatorsManager"/>
public sealed class WorldModificatorsManager : IWorldModificatorsManager
{
    // An owner of a hundred countries has thousands of modifiers, and each price needs a few: they are sorted by their tags.
    private readonly Dictionary<string, Dictionary<HashSet<string>, List<ITagsFloatModificator>>> _modificators = [];
    private readonly HashSet<string> _askedTags = [];
    private readonly List<ITagsFloatModificator> _heard = [];

    public event Action<string, ITagsFloatModificator>? OnAddedModificator;

    public event Action<string, ITagsFloatModificator>? OnRemovedModificator;

    public void Init() { }

    public void AddModificator(string ownerKey, ITagsFloatModificator? modificator, bool isCanDublicate)
    {
        if (modificator == null || string.IsNullOrEmpty(ownerKey))
            return;

        if (!_modificators.TryGetValue(ownerKey, out var owned))
            _modificators[ownerKey] = owned = new(HashSet<string>.CreateSetComparer());

        if (!owned.TryGetValue(modificator.TagsSet, out var alike))
            owned[modificator.TagsSet] = alike = [];

        if (!isCanDublicate && alike.Contains(modificator))
            return;

        alike.Add(modificator);
        OnAddedModificator.Tell(ownerKey, modificator);
    }

    public void AddModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators, bool isCanDublicate)
    {
        foreach (var modificator in modificators ?? [])
            AddModificator(ownerKey, modificator, isCanDublicate);
    }

    public void AddOrUpdateModifier(string ownerKey, ITagsFloatModificator? modifier, bool mergeModificatorValues) =>
        AddModificator(ownerKey, modifier, isCanDublicate: !mergeModificatorValues);

    public void RemoveModificator(string ownerKey, ITagsFloatModificator? modificator)
    {
        if (modificator != null && Find(ownerKey, modificator.TagsSet) is { } alike)
            Remove(ownerKey, alike, alike.IndexOf(modificator));
    }

    public void RemoveModificator(string ownerKey, IReadOnlySet<string>? modifier)
    {
        if (modifier != null && Find(ownerKey, modifier) is { } alike)
            Remove(ownerKey, alike, 0);
    }

    public void RemoveModificators(string ownerKey, IEnumerable<ITagsFloatModificator>? modificators)
    {
        foreach (var modificator in modificators ?? [])
            RemoveModificator(ownerKey, modificator);
    }

    public List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags) => [.. Find(ownerKey, tags) ?? []];

    public List<ITagsFloatModificator> GetModificators(string ownerKey, IEnumerable<string> tags, params string[] subTags)
    {
        var (found, more) = (Find(ownerKey, tags) ?? [], Find(ownerKey, tags, subTags) ?? []);
        return [.. found.Union(more)];
    }

    public float Modify(
        string ownerKey, float value, IReadOnlyList<string> tags, string? subTag = null, IReadOnlyList<string>? alsoTags = null)
    {
        _heard.Clear();
        Hear(Find(ownerKey, tags), once: subTag is not null);
        if (subTag is not null)
            Hear(Find(ownerKey, tags, subTag), once: true);

        if (alsoTags is not null)
            Hear(Find(ownerKey, alsoTags), once: false);

        return AdvancedFloatTool.CalculateWithModificators(value, _heard);
    }

    private void Hear(List<ITagsFloatModificator>? modificators, bool once)
    {
        foreach (var modificator in CollectionsMarshal.AsSpan(modificators))
            if (!once || !_heard.Contains(modificator))
                _heard.Add(modificator);
    }

    private List<ITagsFloatModificator>? Find(string ownerKey, IEnumerable<string> tags, params ReadOnlySpan<string> subTags)
    {
        if (string.IsNullOrEmpty(ownerKey) || !_modificators.TryGetValue(ownerKey, out var owned))
            return null;

        _askedTags.Clear();
        if (tags is IReadOnlyList<string> list)
        {
            // Called thousands of times a second: an enumerator for each call would be garbage.
            for (var index = 0; index < list.Count; index++)
                _askedTags.Add(list[index]);
        }
        else
        {
            _askedTags.UnionWith(tags);
        }

        foreach (var tag in subTags)
            _askedTags.Add(tag);

        return owned.GetValueOrDefault(_askedTags);
    }

    private void Remove(string ownerKey, List<ITagsFloatModificator> alike, int index)
    {
        if (index < 0 || index >= alike.Count)
            return;

        var modificator = alike[index];
        alike.RemoveAt(index);
        OnRemovedModificator.Tell(ownerKey, modificator);
    }
}
