using Foundation.Numbers;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Influence;

/// <summary>Gives the player at this computer what his followers in foreign countries bring. Other players get nothing.</summary>
public interface ISphereOfInfluenceBenefitService
{
    void Init();

    /// <summary>Adds the benefits of a changed share of followers, and removes those that were lost.</summary>
    /// <param name="followersPercent">From 0 to 1.</param>
    void EvaluateBenefits(string sphereOwnerKey, string countryKey, float followersPercent);

    /// <summary>Whether a country's followers bring this, or anything at all.</summary>
    bool HasBenefit(string sphereOwnerKey, string countryKey, SphereOfInfluenceBenefitType? benefitType = null);

    /// <summary>The steps that are reached in a country, lowest first.</summary>
    IReadOnlyList<SphereOfInfluenceTierSO> GetActiveBenefits(string sphereOwnerKey, string countryKey);

    /// <summary>Those that are still to come.</summary>
    IReadOnlyList<SphereOfInfluenceTierSO> GetInactiveBenefits(string sphereOwnerKey, string countryKey);
}

/// <inheritdoc cref="ISphereOfInfluenceBenefitService"/>
/// <remarks>
/// Only the gifts are saved, which come once in a game: each session gives the rest anew, from the number of followers. All of it is given
/// as modifiers, so that no saved number grows with each load.
/// </remarks>
public sealed partial class SphereOfInfluenceBenefitService : BaseDisposableEventSubscriber, ISphereOfInfluenceBenefitService
{
    private readonly Dictionary<string, List<ActiveTier>> _activeTiers = [];
    private readonly Dictionary<string, int> _countEffects = [];

    [Service] private IWorldReligionsManager _religions;
    [Service] private InfluenceBenefitsAssets _assets;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldModificatorsManager _modifiers;
    [Service] private IWorldBenefitsManager _benefits;
    private List<SphereOfInfluenceTierSO> _tiers = [];

    public void Init()
    {
        _tiers = [.. _assets.Tiers.OrderBy(tier => tier.Threshold)];
        EnsureSubscribed();
        var me = _players.GetMyPlayerData();
        foreach (var country in _countries.GetAllWorldCountriesData())
            if (_religions.GetCountrySphereOfInfluenceByOwner(country, me.Key) is { } sphere)
                Evaluate(country, sphere);
    }

    public void EvaluateBenefits(string sphereOwnerKey, string countryKey, float followersPercent)
    {
        if (!IsMineAbroad(sphereOwnerKey, countryKey))
            return;

        if (!_activeTiers.TryGetValue(countryKey, out var active))
            _activeTiers[countryKey] = active = [];

        foreach (var tier in _tiers)
        {
            var index = IndexOf(active, tier);
            if (followersPercent >= tier.Threshold && index < 0)
                Reach(tier, countryKey, active);
            else if (followersPercent < tier.Threshold && index >= 0)
                Leave(active, index);
        }
    }

    public bool HasBenefit(string sphereOwnerKey, string countryKey, SphereOfInfluenceBenefitType? benefitType = null) =>
        ActiveTiers(sphereOwnerKey, countryKey)?.Exists(active => benefitType == null || active.Tier.BenefitType == benefitType) == true;

    public IReadOnlyList<SphereOfInfluenceTierSO> GetActiveBenefits(string sphereOwnerKey, string countryKey) =>
        ActiveTiers(sphereOwnerKey, countryKey)?.ConvertAll(active => active.Tier) ?? [];

    public IReadOnlyList<SphereOfInfluenceTierSO> GetInactiveBenefits(string sphereOwnerKey, string countryKey)
    {
        var active = ActiveTiers(sphereOwnerKey, countryKey);
        return _tiers.FindAll(tier => active == null || IndexOf(active, tier) < 0);
    }

    protected override void SubscribeToEvents()
    {
        _religions.OnUpdatedSphereOfInfluenceFollowersInCountry += EvaluateFollowers;
        _countries.OnPlayerColonizedCountry += EvaluateConquest;
    }

    protected override void UnsubscribeFromEvents()
    {
        _religions.OnUpdatedSphereOfInfluenceFollowersInCountry -= EvaluateFollowers;
        _countries.OnPlayerColonizedCountry -= EvaluateConquest;
    }

    private static int IndexOf(List<ActiveTier> active, SphereOfInfluenceTierSO tier)
    {
        for (var index = 0; index < active.Count; index++)
            if (active[index].Tier == tier)
                return index;

        return -1;
    }

    private bool IsMineAbroad(string ownerKey, string countryKey) =>
        _players.GetMyPlayerData() is var me && ownerKey == me.Key && countryKey != me.BaseCountryKey;

    private List<ActiveTier>? ActiveTiers(string ownerKey, string countryKey) =>
        ownerKey == _players.GetMyPlayerData().Key ? _activeTiers.GetValueOrDefault(countryKey) : null;

    private void EvaluateFollowers(
        IWorldSphereOfInfluenceManager manager,
        PlayerCountryData country,
        PlayerCountrySphereOfInfluenceData sphere,
        int before,
        int now) =>
        Evaluate(country, sphere);

    private void EvaluateConquest(PlayerCountryData country, PlayerData loser, PlayerData owner)
    {
        if (_religions.GetCountrySphereOfInfluenceByOwner(country, _players.GetMyPlayerData().Key) is { } sphere)
            Evaluate(country, sphere);
    }

    private void Evaluate(PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere)
    {
        if (!IsMineAbroad(sphere.OwnerKey, country.Key))
            return;

        var share = country.CurrentPopulation < 1 ? 0 : (float)sphere.CountFollowers / country.CurrentPopulation;
        EvaluateBenefits(sphere.OwnerKey, country.Key, share);
        GiveEffects(country, sphere, share);
    }

    /// <summary>These effects are about foreign countries, so they end where the player himself rules.</summary>
    private void GiveEffects(PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, float share)
    {
        var count = 0;
        if (country.CurrentOwnerPlayerKey != sphere.OwnerKey)
            foreach (var benefit in _assets.Benefits)
                count += benefit.TargetTriggerNormalizedValue <= share ? 1 : 0;

        // Checked with each new follower, though there is hardly ever anything new to give.
        if (_countEffects.GetValueOrDefault(country.Key) == count)
            return;

        _countEffects[country.Key] = count;
        _benefits.AddBenefitsToOwner(sphere.OwnerKey, new SourceBenefitsContainerData
        {
            Source = SphereKeys.BenefitSource(country.Key, sphere.Key),
            Benefits = [.. _assets.Benefits
                .OrderBy(benefit => benefit.TargetTriggerNormalizedValue)
                .Take(count)
                .Select(benefit => BindTo(country.Key, benefit))],
        });
    }

    private static BenefitSphereOfInfluenceData BindTo(string countryKey, BenefitSphereOfInfluenceData benefit) => new()
    {
        Key = benefit.Key,
        Name = benefit.Name,
        Description = benefit.Description,
        TargetTriggerNormalizedValue = benefit.TargetTriggerNormalizedValue,
        Effects = benefit.Effects.ConvertAll(effect => BindTo(countryKey, effect)),
    };

    private static EffectData BindTo(string countryKey, EffectData effect)
    {
        var bound = effect.Copy();
        if (bound is CountryEffectData { CountryKey: null or "" } onCountry)
            onCountry.CountryKey = countryKey;
        else if (bound is ModificatorsEffectData given)
            given.Modificators.ForEach(modificator => modificator.Tags.Add(countryKey));

        return bound;
    }

    private void Reach(SphereOfInfluenceTierSO tier, string countryKey, List<ActiveTier> active)
    {
        var me = _players.GetMyPlayerData();
        List<TagsFloatModificator> bonuses = tier.IsOneTime ? [] : [.. BonusesOf(tier, countryKey)];
        active.Add(new ActiveTier(tier, bonuses));
        _modifiers.AddModificators(me.Key, bonuses, isCanDublicate: true);

        if (tier.IsOneTime && me.GiftsOfFollowers.Add(SphereKeys.GiftOfFollowers(countryKey, tier.BenefitName)))
            Give(tier, countryKey, me.Key);
    }

    private void Leave(List<ActiveTier> active, int index)
    {
        var bonuses = active[index].Bonuses;
        active.RemoveAt(index);

        // The country's income and products may have changed since: exactly the given modifiers have to go.
        _modifiers.RemoveModificators(_players.GetMyPlayerData().Key, bonuses);
    }

    private IEnumerable<TagsFloatModificator> BonusesOf(SphereOfInfluenceTierSO tier, string countryKey) => tier.BenefitType switch
    {
        // Added to the sum: as a part of each country's income it would count once for every colony.
        SphereOfInfluenceBenefitType.BaseIncomePercent => [Add(
            _countries.GetCountryIncome(countryKey).BaseCountryIncome * tier.Amount, TagSets.TotalIncome)],
        SphereOfInfluenceBenefitType.TradingBonus => [Multiply(tier.Amount, [.. TagSets.TradeReward, countryKey])],
        SphereOfInfluenceBenefitType.ArmyStrengthBonus => [Multiply(tier.Amount, [.. TagSets.ColonyShare, Tags.Colonized, countryKey])],
        SphereOfInfluenceBenefitType.ResourcePercent => ResourcesFrom(countryKey, tier.Amount),
        _ => [],
    };

    /// <summary>A share of all that the country makes, in whole kinds of resources.</summary>
    private List<TagsFloatModificator> ResourcesFrom(string countryKey, float amount)
    {
        var made =
            _countries.GetCountryData(countryKey)?.StrategicResources.StrategicResources.FindAll(stock => stock.ProductionSpeedPerTick >= 1)
                ?? [];
        var count = Math.Max((int)(amount * made.Sum(stock => stock.ProductionSpeedPerTick)), 1);
        return [.. made.Take(count).Select(stock => Add(stock.ProductionSpeedPerTick, [.. TagSets.ResourceSpeed, stock.Key]))];
    }

    private void Give(SphereOfInfluenceTierSO tier, string countryKey, string me)
    {
        if (tier.BenefitType == SphereOfInfluenceBenefitType.BuildTempleInOtherCountries)
            _religions.UpgradeCountrySphereOfInfluence(countryKey, me, UpgradeKeys.CountReligionBuildings).Forget();
        else if (tier.BenefitType == SphereOfInfluenceBenefitType.UpgradeSpreadingSpeedInOtherCountries)
            _religions.UpgradeCountrySphereOfInfluence(
                countryKey, me, UpgradeKeys.SpreadingSpeedReligion, (int)Math.Round(tier.Amount)).Forget();
    }

    private static TagsFloatModificator Add(float value, IReadOnlyList<string> tags) => new(FloatModificatorOperation.Add, value, 0, tags);

    private static TagsFloatModificator Multiply(float value, IReadOnlyList<string> tags) =>
        new(FloatModificatorOperation.Multiply, value, 0, tags);

    /// <param name="Bonuses">Null where only the tier itself matters.</param>
    private sealed record ActiveTier(SphereOfInfluenceTierSO Tier, List<TagsFloatModificator> Bonuses);
}
