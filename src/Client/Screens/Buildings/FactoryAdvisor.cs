using Client.Views.Facts;
using Foundation.Numbers;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Rewards.Managers;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;

namespace Client.Screens.Buildings;

/// <summary>What can be bought next for a factory.</summary>
/// <param name="Track">What becomes better; none where the factory itself is built.</param>
/// <param name="Gain">Money per second.</param>
/// <param name="CanBePaid">Whether the player has the money for it now.</param>
public sealed record FactoryStep(
    IGameProductionBuildingData Factory, FactoryTrack? Track, CountryShopItemData Item, double Price, double Gain, bool CanBePaid)
{
    /// <summary>What is paid back soonest is the best. None, where nothing can be done.</summary>
    public static FactoryStep? BestOf(IEnumerable<FactoryStep?> steps) => steps.OfType<FactoryStep>().MaxBy(step => WorthOf(step.Track, step.Price, step.Gain));

    /// <summary>The more, the better: a new factory comes before all that makes others better, the cheapest first.</summary>
    public static double WorthOf(FactoryTrack? track, double price, double gain) => track is null ? 1e9 / price : gain / price;
}

/// <summary>Knows what makes a country earn more, and what of it is worth buying next where there is room for one offer only.</summary>
public sealed class FactoryAdvisor
{
    private IWorldCountryShop _shop = null!;
    private ICountryManagerGains _gains = null!;
    private WorldSources _world = null!;

    public void Construct(IWorldCountryShop shop, ICountryManagerGains gains, WorldSources world) =>
        (_shop, _gains, _world) = (shop, gains, world);

    public static CountryShopItemData Building(IGameProductionBuildingData factory) =>
        new CountryProductionBuildingShopItemData(factory.CountryOwnerKey, factory.Key);

    public static CountryShopItemData NextLevel(IGameProductionBuildingData factory, FactoryTrack track) =>
        new CountryProductionUpgradeShopItemData(factory.CountryOwnerKey, factory.Key, track.KeyOf(factory));

    /// <summary>All that could be bought for the income of a country: new factories, levels, banks and the like.</summary>
    public IEnumerable<Wish> WishesFor(IGameCountryData country)
    {
        foreach (var factory in CountryFacts.AllFactories.Read(_world, country) ?? [])
        {
            if (!factory.IsBuilded)
                yield return new Wish(Building(factory), FactoryFacts.Income.Read(_world, factory) ?? 0);
            else
                foreach (var track in FactoryFacts.Tracks)
                    yield return new Wish(NextLevel(factory, track), track.Gain.Read(_world, factory) ?? 0);
        }

        foreach (var building in _world.Get<IWorldBuildingsManager>().GetMainCountryOwnerGameBuildingsData(country.Key))
            if (GainOfNextLevel(building, country) is { Kind: CountryManagerGainKind.MoneyPerSecond } gain)
                yield return new Wish(new CountryBuildingUpgradeShopItemData(country.Key, building.Key), gain.Amount);
    }

    /// <summary>The percent of the description in figures, which can be compared with what factories and other buildings bring.</summary>
    public CountryManagerGain? GainOfNextLevel(IGameBuildingData building, IGameCountryData country) =>
        BuildingFacts.NextLevel.Read(_world, building)?.Effects
            .OfType<IModificatorsEffectData>()
            .SelectMany(effect => effect.Modificators)
            .FirstOrDefault(modifier => modifier.Type == FloatModificatorOperation.Multiply) is { } bonus
            ? _gains.GetGain(bonus.TagsSet, bonus.Value, country.Key)
            : null;

    /// <returns>None when the factory is as good as it gets.</returns>
    public FactoryStep? NextFor(IGameProductionBuildingData factory) => factory.IsBuilded
        ? FactoryStep.BestOf(FactoryFacts.Tracks.Select(
            track => Look(factory, track, NextLevel(factory, track), track.Gain.Read(_world, factory) ?? 0)))
        : Look(factory, null, Building(factory), FactoryFacts.Income.Read(_world, factory) ?? 0);

    /// <summary>What the player can have now, and else what he may save for.</summary>
    public FactoryStep? NextIn(IGameCountryData country)
    {
        var steps = CountryFacts.AllFactories.Read(_world, country)?.Select(NextFor).OfType<FactoryStep>().ToList() ?? [];
        return FactoryStep.BestOf(steps.Where(step => step.CanBePaid)) ?? FactoryStep.BestOf(steps);
    }

    private FactoryStep? Look(IGameProductionBuildingData factory, FactoryTrack? track, CountryShopItemData item, double gain) =>
        _shop.Look(item) is { State: OfferState.Open } offer
            ? new FactoryStep(factory, track, item, offer.Price, gain, offer.Price <= _world.Purse)
            : null;
}
