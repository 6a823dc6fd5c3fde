using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.Influence;
using Game.World.Records;

namespace Worlds;

/// <summary>What a player still has to buy in a country until enough of its people follow him, and what all of it costs.</summary>
/// <param name="Seconds">How long he waits then.</param>
internal sealed record FaithPlan(int Temples, int Preachers, double Price, double Seconds);

/// <summary>Finds the cheapest temples and preachers that win the people of a country in a given time.</summary>
internal sealed class FaithPlans(PaperGame game, PlayedWorld world)
{
    private readonly IWorldReligionsManager _religion = world.Get<IWorldReligionsManager>();
    private readonly ISphereOfInfluenceSettingsData _settings =
        game.Program.Get<ISpheresOfInfluenceDataManager>().GetSphereOfInfluenceSettings(SphereKeys.Religion)!;
    private readonly IPriceCalculatorService _prices = world.Get<IPriceCalculatorService>();
    private readonly string _me = game.World.Player!.Key;

    /// <param name="patience">Seconds in which that share of the people must follow the player.</param>
    /// <returns>Null where the player isn't known, and where all temples together would take too long.</returns>
    public FaithPlan? Find(PlayerCountryData country, float share, double patience)
    {
        if (_religion.GetCountrySphereOfInfluenceByOwner(country, _me) is not { } sphere)
            return null;

        var (built, sent) = (sphere.Buildings.Count, sphere.SpreadingSpeedSphereOfInfluenceUpgrade!.CurrentUpgradeLevel);
        var lacking = (country.CurrentPopulation * share) - sphere.CountFollowers;

        // Followers of others are won more slowly, or never. That forecast takes its time.
        var isContested = lacking > _religion.GetCountrySpheresOfInfluenceFreeFollowers(country.Key);
        var (best, templesPrice) = ((FaithPlan?)null, 0.0);
        for (var temples = built; !(templesPrice >= best?.Price); temples++)
        {
            var price = templesPrice;
            for (var level = sent; _settings.SpreadingSpeedSphereOfInfluenceUpgrade.GetUpgradeLevel(level) is not null
                && !(price >= best?.Price); level++)
            {
                var seconds = lacking <= 0
                    ? 0
                    : lacking / _religion.GetNewFollowersPerSecond(country.Key, _me, temples - built, level - sent);
                if (seconds <= patience && isContested)
                    seconds = _religion.GetSecondsUntilFollowers(
                        country.Key, _me, (int)(country.CurrentPopulation * share), temples - built, level - sent)
                        ?? float.PositiveInfinity;

                if (seconds <= patience)
                    best = new FaithPlan(temples - built, level - sent, price, seconds);

                price += PriceOf(country, _settings.SpreadingSpeedSphereOfInfluenceUpgrade.GetUpgradeLevel(level + 1));
            }

            if (_settings.CountSphereOfInfluenceBuildingsUpgrade.GetUpgradeLevel(temples + 1) is not { } next)
                break;

            templesPrice += PriceOf(country, next);
        }

        return best;
    }

    private double PriceOf(PlayerCountryData country, IUpgradeLeveData? level) =>
        level == null ? 0 : Offer.For(_prices.GetPriceOf(country.Key, level.Price, PriceRule.Usual)).Price;
}
