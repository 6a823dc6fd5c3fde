using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Knows which factories a country may have, and which resource each of them makes.</summary>
public interface ICountryProductionBuildingsService : IDisposable
{
    void GenerateDataFromResources(PlayerCountryData country);

    /// <summary>
    /// Adds the factories that the country may have and doesn't list yet. They still have to be built. Each makes one of the start
    /// resources, in the order of both.
    /// </summary>
    void AddMissing(PlayerCountryData country, PlayerProductionsData productions);

    bool IsBuildingAllowed(string countryKey, string buildingKey);

    bool IsBuildingConstructed(string countryKey, string buildingKey);

    void SetBuildingConstructed(string countryKey, string buildingKey);

    bool IsBuildingConstructedByResourceKey(string countryKey, string resourceKey);
}

/// <inheritdoc cref="ICountryProductionBuildingsService"/>
public sealed partial class CountryProductionBuildingsService : ICountryProductionBuildingsService
{
    private readonly Dictionary<string, ProductionCountryIndustriesData> _places = [];

    [Service] private ICountriesDataManager _countries;
    [Service] private IProductionBuildingsDataManager _industries;

    public void GenerateDataFromResources(PlayerCountryData country)
    {
        var industries = _countries.GetCountrySettingsDataByKey(country.Key)?.OverrideIndustries ?? [];
        var resources = country.StrategicResources.StartStrategicResources
            .Select(resource => resource.Key)
            .Where(resource => industries.Any(industry => industry.ResourceKey == resource));
        _places[country.Key] =
            new ProductionCountryIndustriesData([.. resources], hasStocks: country.StrategicResources.StrategicResources.Count > 0);
    }

    public void AddMissing(PlayerCountryData country, PlayerProductionsData productions)
    {
        var industries = _industries.GetAllProductionBuildingsInfo().ToList();
        var added = industries
            .Zip(country.StrategicResources.StartStrategicResources)
            .Where(pair => pair.Second.Key.Length > 0 && !productions.Buildings.Exists(building => building.Key == pair.First.Key))
            .Select(pair => Create(pair.First, pair.Second.Key));

        productions.Buildings = [.. productions.Buildings
            .Concat(added)
            .OrderBy(building => industries.FindIndex(industry => industry.Key == building.Key))];
    }

    public bool IsBuildingAllowed(string countryKey, string buildingKey) =>
        _places.TryGetValue(countryKey, out var places) ? places.IsAllowed(buildingKey) : _places.Count > 0;

    public bool IsBuildingConstructed(string countryKey, string buildingKey) =>
        _places.GetValueOrDefault(countryKey)?.IsBuilt(buildingKey) == true;

    public void SetBuildingConstructed(string countryKey, string buildingKey) =>
        _places.GetValueOrDefault(countryKey)?.SetBuilt(buildingKey);

    public bool IsBuildingConstructedByResourceKey(string countryKey, string resourceKey) =>
        _places.GetValueOrDefault(countryKey)?.IsBuiltFor(resourceKey) == true;

    public void Dispose() => _places.Clear();

    private static PlayerProductionBuildingData Create(IProductionBuildingInfo industry, string resourceKey) => new()
    {
        Key = industry.Key,
        ResourceKey = resourceKey,
        IncomePerSecondUpgrade = new PlayerUpgradeData { Key = industry.IncomePerSecondUpgrade.Key },
        CapacityIncomeUpgrade = new PlayerUpgradeData { Key = industry.CapacityIncomeUpgrade.Key },
        SpeedIncomeUpgrade = new PlayerUpgradeData { Key = industry.SpeedIncomeUpgrade.Key },
    };
}

/// <summary>The six places for factories that a country has.</summary>
/// <param name="resourceKeys">The products of the allowed factories, in their order. Those without a place are left out.</param>
/// <param name="hasStocks">Without any stock, factories can't be found by their resource.</param>
public sealed class ProductionCountryIndustriesData(List<string> resourceKeys, bool hasStocks)
{
    private readonly HashSet<string> _built = [];

    public bool IsAllowed(string buildingKey) =>
        IsBuilt(buildingKey) || BuildingKeys.Industries.Take(resourceKeys.Count).Contains(buildingKey);

    public bool IsBuilt(string buildingKey) => _built.Contains(buildingKey);

    /// <summary>Of two that make the same, the later one counts.</summary>
    public bool IsBuiltFor(string resourceKey) =>
        hasStocks
            && BuildingKeys.Industries.Zip(resourceKeys).LastOrDefault(place => place.Second == resourceKey) is (string buildingKey, _)
            && IsBuilt(buildingKey);

    public void SetBuilt(string buildingKey)
    {
        if (BuildingKeys.Industries.Contains(buildingKey))
            _built.Add(buildingKey);
    }
}
