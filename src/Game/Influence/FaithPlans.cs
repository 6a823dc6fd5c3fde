using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Influence;

/// <summary>What a player still has to buy in a country until enough of its people follow him, and what all of it costs.</summary>
/// <param name="Seconds">How long he waits then.</param>
public sealed record FaithPlan(int Temples, int Preachers, double Price, double Seconds);

/// <summary>Finds the cheapest temples and preachers that win the people of a country in the time that somebody is willing to wait.</summary>
public sealed class FaithPlans
{
    /// <summary>Seconds.</summary>
    private const double UsualPatience = 300;

    /// <summary>Where even the richest have to wait longer than that, a plan takes this many times as long as theirs.</summary>
    private const double Leisure = 1.3;

    private IWorldReligionsManager _religion = null!;
    private ISpheresOfInfluenceDataManager _data = null!;
    private IInfluenceBenefitsAssets _benefits = null!;
    private IPriceCalculatorService _prices = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;

    /// <summary>From this share of followers on, people rise for whom they follow.</summary>
    public float RevoltShare => _benefits.Tiers.First(tier => tier.BenefitType == SphereOfInfluenceBenefitType.UnlockRevolt).Threshold;

    public void Construct(
        IWorldReligionsManager religion,
        ISpheresOfInfluenceDataManager data,
        IInfluenceBenefitsAssets benefits,
        IPriceCalculatorService prices,
        IWorldCountriesManager countries,
        IWorldPlayersManager players)
    {
        _religion = religion;
        _data = data;
        _benefits = benefits;
        _prices = prices;
        _countries = countries;
        _players = players;
    }

    /// <inheritdoc cref="Find(PlayerCountryData, float, double)"/>
    public FaithPlan? FindForRevolt(string countryKey) => _countries.GetCountryData(countryKey) is { } country ? Find(country, RevoltShare, UsualPatience) : null;

    /// <param name="patience">Seconds until they follow.</param>
    /// <returns>None where nobody has heard of the player, and where all temples together would take too long.</returns>
    public FaithPlan? Find(PlayerCountryData country, float share, double patience)
    {
        var (me, settings) = (_players.GetMyPlayerData().Key, _data.GetSphereOfInfluenceSettings(SphereKeys.Religion)!);
        if (_religion.GetCountrySphereOfInfluenceByOwner(country, me) is not { } sphere)
            return null;

        var (built, sent) = (sphere.Buildings.Count, sphere.SpreadingSpeedSphereOfInfluenceUpgrade!.CurrentUpgradeLevel);
        patience = Math.Max(patience, Leisure * share * _religion.GetLeastSecondsUntilAllFollow(country));
        var lacking = (country.CurrentPopulation * share) - sphere.CountFollowers;

        // Whoever follows somebody else is won more slowly, or never. To foresee that takes its time.
        var isContested = lacking > _religion.GetCountrySpheresOfInfluenceFreeFollowers(country.Key);
        var (best, templesPrice) = ((FaithPlan?)null, 0.0);
        for (var temples = built; !(templesPrice >= best?.Price); temples++)
        {
            var price = templesPrice;
            for (var level = sent; settings.SpreadingSpeedSphereOfInfluenceUpgrade.GetUpgradeLevel(level) is not null && !(price >= best?.Price); level++)
            {
                var seconds = lacking <= 0 ? 0 : lacking / _religion.GetNewFollowersPerSecond(country.Key, me, temples - built, level - sent);
                if (seconds <= patience && isContested)
                    seconds = _religion.GetSecondsUntilFollowers(country.Key, me, (int)(country.CurrentPopulation * share), temples - built, level - sent) ?? float.PositiveInfinity;

                if (seconds <= patience)
                    best = new FaithPlan(temples - built, level - sent, price, seconds);

                price += PriceOf(country, settings.SpreadingSpeedSphereOfInfluenceUpgrade.GetUpgradeLevel(level + 1));
            }

            if (settings.CountSphereOfInfluenceBuildingsUpgrade.GetUpgradeLevel(temples + 1) is not { } next)
                break;

            templesPrice += PriceOf(country, next);
        }

        return best;
    }

    private double PriceOf(PlayerCountryData country, IUpgradeLeveData? level) =>
        level == null ? 0 : Offer.For(_prices.GetPriceOf(country.Key, level.Price, PriceRule.Usual)).Price;
}
