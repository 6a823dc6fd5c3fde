using Game.Configuration.Keys;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Knows which factories a country may have, and which resource each of them makes.</summary>
public interface ICountryProductionBuildingsService : IDisposable
{
    void GenerateDataFromResources(PlayerCountryData country);

    bool IsBuildingAllowed(string countryKey, string buildingKey);

    bool IsBuildingConstructed(string countryKey, string buildingKey);

    void SetBuildingConstructed(string countryKey, string buildingKey);

    bool IsBuildingConstructedByResourceKey(string countryKey, string resourceKey);
}

/// <inheritdoc cref="ICountryProductionBuildingsService"/>
public sealed class CountryProductionBuildingsService : ICountryProductionBuildingsService
{
    private readonly Dictionary<string, ProductionCountryIndustriesData> _industries = [];

    private ICountriesDataManager _countries = null!;

    public void Construct(ICountriesDataManager countries) => _countries = countries;

    public void GenerateDataFromResources(PlayerCountryData country)
    {
        var industries = _countries.GetCountrySettingsDataByKey(country.Key)?.OverrideIndustries ?? [];
        var resources = country.StrategicResources.StartStrategicResources
            .Select(resource => resource.Key)
            .Where(resource => industries.Any(industry => industry.ResourceKey == resource))
            .ToList();
        _industries[country.Key] = new ProductionCountryIndustriesData(resources, hasStocks: country.StrategicResources.StrategicResources.Count > 0);
    }

    public bool IsBuildingAllowed(string countryKey, string buildingKey) =>
        _industries.TryGetValue(countryKey, out var country) ? country.StateOf(buildingKey) != IndustrySlotState.NotAllowed : _industries.Count > 0;

    public bool IsBuildingConstructed(string countryKey, string buildingKey) =>
        _industries.TryGetValue(countryKey, out var country) && country.StateOf(buildingKey) == IndustrySlotState.Built;

    public void SetBuildingConstructed(string countryKey, string buildingKey) => _industries.GetValueOrDefault(countryKey)?.SetBuilt(buildingKey);

    public bool IsBuildingConstructedByResourceKey(string countryKey, string resourceKey) =>
        _industries.TryGetValue(countryKey, out var country) && country.StateOfResource(resourceKey) == IndustrySlotState.Built;

    public void Dispose() => _industries.Clear();
}

/// <summary>The six places for factories that a country has.</summary>
public sealed class ProductionCountryIndustriesData
{
    private readonly IndustrySlotState[] _states = new IndustrySlotState[BuildingKeys.Industries.Count];
    private readonly string?[] _resources = new string?[BuildingKeys.Industries.Count];

    /// <param name="resourceKeys">What the allowed factories make, in their order. More than there are places are left out.</param>
    /// <param name="hasStocks">Without any stock, no factory is known by its resource.</param>
    public ProductionCountryIndustriesData(IReadOnlyList<string> resourceKeys, bool hasStocks)
    {
        for (var slot = 0; slot < Math.Min(resourceKeys.Count, _states.Length); slot++)
        {
            _states[slot] = IndustrySlotState.Allowed;
            _resources[slot] = hasStocks ? resourceKeys[slot] : null;
        }
    }

    public IndustrySlotState StateOf(string buildingKey) => SlotOf(buildingKey) is { } slot ? _states[slot] : IndustrySlotState.NotAllowed;

    public IndustrySlotState StateOfResource(string resourceKey)
    {
        var slot = Array.LastIndexOf(_resources, resourceKey);
        return slot < 0 ? IndustrySlotState.NotAllowed : _states[slot];
    }

    public void SetBuilt(string buildingKey)
    {
        if (SlotOf(buildingKey) is { } slot)
            _states[slot] = IndustrySlotState.Built;
    }

    private static int? SlotOf(string buildingKey)
    {
        for (var slot = 0; slot < BuildingKeys.Industries.Count; slot++)
            if (BuildingKeys.Industries[slot] == buildingKey)
                return slot;

        return null;
    }
}

/// <summary>What has become of a country's place for a factory.</summary>
public enum IndustrySlotState
{
    NotAllowed,
    Allowed,
    Built,
}
