/*
 * Spends a computer country's turn on religion: it founds a sphere of influence in one country or
 * adds a temple to one that exists. MakeMove draws a circle of countries, shuffles it and offers
 * each country to TryPreach, which checks whether anything can be built and lets IsHeard roll the
 * dice. The first success is carried out by the gifts object, announced as news, and ends the
 * move.
 */
using Foundation.Randoms;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Events.News;
using Game.Influence;
using Game.NewGame;
using Game.Session;
using Game.World.Countries;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>Spreads the country's faith: mostly at home, sometimes next door, and now and then at the other end of the world.</summary>
public sealed partial class SphereOfInfluenceBehaviourTemplate : BaseBehaviourTemplate
{
    /// <summary>The chance that a turn passes without a purchase.</summary>
    private const float ChanceToSkip = 0.1f;

    /// <summary>The base incomes from which on preachers always come, or often.</summary>
    private const float IncomeOfRich = 4;
    private const float IncomeOfMedium = 3;

    [Service] private ComputerPlayerGifts _gifts;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;
    [Service] private IGameplaySettingsDataManager _settings;
    [Service] private IGameTurnsDataManager _data;
    [Service] private IWorldMapManager _map;
    [Service] private IWorldNewsManager _news;
    [Service] private IGameDateService _date;
    [Service] private IRandomSource _random;

    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.SphereOfIfluence;

    public override Task MakeMove(string countryKey, float points)
    {
        if (_random.Double() < ChanceToSkip
            || Countries.GetCountryOwner(countryKey) is not { } owner
            || _spheres.GetWorldSphereOfInfluenceManager(SphereOfInfluenceType.Religion) is not { } faith)
            return Task.CompletedTask;

        List<CandidateRandomObject<Func<string, IEnumerable<string>>>> places = [new(Home, 1), new(Neighbours, 0.5f), new(FarAway, 0.25f)];
        // A circle without success leaves the turn to the next draw, so the move fails only when
        // no circle has a willing country. However many points there are, one purchase is the
        // limit.
        while (_random.GetWinRandomsObject(places) is { } place)
            foreach (var targetKey in _random.Shuffle(place(countryKey)))
                if (TryPreach(faith, targetKey, owner.Key))
                {
                    Announce(faith, targetKey, owner.BaseCountryKey);
                    return Task.CompletedTask;
                }

        return Task.CompletedTask;
    }

    private static IEnumerable<string> Home(string countryKey) => [countryKey];

    /// <summary>
    /// A country that is not on the map has no neighbours, so this circle is simply empty.
    /// </summary>
    private IEnumerable<string> Neighbours(string countryKey) =>
        _map.WorldMap.FindByKey(countryKey)?.Neighbours.Select(neighbour => neighbour.Key) ?? [];

    private IEnumerable<string> FarAway(string countryKey) =>
        _map.WorldMap.Countries.Select(country => country.Key).Except(Neighbours(countryKey));

    private bool TryPreach(IWorldSphereOfInfluenceManager faith, string countryKey, string ownerKey)
    {
        var isNew = faith.GetCountrySphereOfInfluenceByOwner(countryKey, ownerKey) == null;
        // Only an existing sphere has to pass the upgrade check. It comes before IsHeard, so no
        // dice are rolled where nothing could be built.
        if (!isNew && !faith.IsCanUpgradeCountrySphereOfInfluence(countryKey, ownerKey, UpgradeKeys.CountReligionBuildings)
            || !IsHeard(countryKey))
            return false;

        if (isNew)
            _gifts.FoundSphere(faith, countryKey, ownerKey);
        else
            _gifts.BuildTemple(faith, countryKey, ownerKey);

        return true;
    }

    /// <summary>
    /// Income 4 or more always succeeds, 3 up to 4 rolls the medium chance, and less the poor one.
    /// The roll is made anew for each country tried, so large circles seldom fail: at a chance of
    /// 0.1, twenty poor countries give 1 - 0.9^20, about 88 percent.
    /// </summary>
    private bool IsHeard(string countryKey)
    {
        var (income, chances) = (_settings.GetBaseIncomePerCountry(countryKey), _data.GetSettingsData().Preaching);
        return income >= IncomeOfRich
            || _random.Double() < (income >= IncomeOfMedium
                ? chances.MediumCountryInfluenceTurnChance
                : chances.PoorCountryInfluenceTurnChance);
    }

    /// <summary>
    /// The sender is the owner's base country, even when a colony made the move. IsPlayer is set
    /// only for the player's own base country, not for his colonies.
    /// </summary>
    private void Announce(IWorldSphereOfInfluenceManager faith, string countryKey, string preacherKey) =>
        _news.AddNews(new CountryUpgradeSpheresOfInfluenceBreakingNewsData
        {
            OwnerNewsCountryKey = preacherKey,
            TargetNewsCountryKey = countryKey,
            SpheresOfInfluenceType = faith.GetSpheresOfInfluenceType(),
            IsPlayer = countryKey == Players.GetMyPlayerData().BaseCountryKey,
            Date = _date.GetCurrentDate(),
        });
}
