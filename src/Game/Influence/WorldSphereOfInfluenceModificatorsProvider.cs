using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Influence;

/// <summary>Bonuses on the influence of a player, everywhere or in one country.</summary>
public interface IWorldSphereOfInfluenceModificatorsProvider
{
    /// <param name="tags">What is changed: one of the <see cref="TagSets"/>.</param>
    float GetValueWithModificators(string ownerKey, float baseValue, IReadOnlyList<string> tags, string countryKey);
}

/// <inheritdoc cref="IWorldSphereOfInfluenceModificatorsProvider"/>
public sealed partial class WorldSphereOfInfluenceModificatorsProvider
    : BaseDisposableEventSubscriber, IWorldSphereOfInfluenceModificatorsProvider, IInitializable
{
    // Each count of all followers reads this for every sphere of the world. Sorted by owners, so that a change for one doesn't clear all.
    private readonly Dictionary<string, Dictionary<(IReadOnlyList<string> Tags, string CountryKey), List<ITagsFloatModificator>>> _known =
        [];

    // Most players never have anything of this kind.
    private readonly HashSet<string> _strengthened = [];

    [Service] private IWorldModificatorsManager _store;

    public void Initialize() => EnsureSubscribed();

    public float GetValueWithModificators(string ownerKey, float baseValue, IReadOnlyList<string> tags, string countryKey)
    {
        if (!_strengthened.Contains(ownerKey))
            return baseValue;

        if (!_known.TryGetValue(ownerKey, out var owned))
            _known[ownerKey] = owned = [];

        if (!owned.TryGetValue((tags, countryKey), out var modificators))
            owned[(tags, countryKey)] = modificators = _store.GetModificators(ownerKey, tags, countryKey);

        return AdvancedFloatTool.CalculateWithModificators(baseValue, modificators);
    }

    protected override void SubscribeToEvents()
    {
        _store.OnAddedModificator += Forget;
        _store.OnRemovedModificator += Forget;
    }

    protected override void UnsubscribeFromEvents()
    {
        _store.OnAddedModificator -= Forget;
        _store.OnRemovedModificator -= Forget;
    }

    private void Forget(string ownerKey, ITagsFloatModificator modificator)
    {
        if (!modificator.TagsSet.Contains(Tags.SphereOfInfluence))
            return;

        _strengthened.Add(ownerKey);
        _known.Remove(ownerKey);
    }
}
