using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Deals a country's start resources to its factories, one to each, in the order of both.</summary>
public sealed class CountryFactoriesGenerator
{
    private IProductionBuildingsDataManager _industries = null!;

    public void Construct(IProductionBuildingsDataManager industries) => _industries = industries;

    /// <summary>Adds the factories that the country could have and doesn't know yet. They still have to be built.</summary>
    public void AddMissing(PlayerCountryData country, PlayerProductionsData productions)
    {
        var industries = _industries.GetAllProductionBuildingsInfo().ToList();
        var added = industries
            .Zip(country.StrategicResources.StartStrategicResources)
            .Where(pair => pair.Second.Key.Length > 0 && !productions.Buildings.Exists(building => building.Key == pair.First.Key))
            .Select(pair => Create(pair.First, pair.Second.Key));

        productions.Buildings = [.. productions.Buildings.Concat(added).OrderBy(building => industries.FindIndex(industry => industry.Key == building.Key))];
    }

    private static PlayerProductionBuildingData Create(IProductionBuildingInfo industry, string resourceKey) => new()
    {
        Key = industry.Key,
        ResourceKey = resourceKey,
        IncomePerSecondUpgrade = new PlayerUpgradeData { Key = industry.IncomePerSecondUpgrade.Key },
        CapacityIncomeUpgrade = new PlayerUpgradeData { Key = industry.CapacityIncomeUpgrade.Key },
        SpeedIncomeUpgrade = new PlayerUpgradeData { Key = industry.SpeedIncomeUpgrade.Key },
    };
}
