using Game.World.Countries;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <inheritdoc cref="ICountryProductionBuildingsService"/>
public sealed class CountryProductionBuildingsService : ICountryProductionBuildingsService
{
    private readonly Dictionary<string, ProductionCountryIndustriesData> _industries = [];

    private ICountriesDataManager _countries = null!;

    public void Construct(ICountriesDataManager countries) => _countries = countries;

    public void GenerateDataFromResources(PlayerCountryData country)
    {
        var industries = _countries.GetCountrySettingsDataByKey(country.Key)?.OverrideIndustries ?? [];
        _industries[country.Key] = new ProductionCountryIndustriesData(
        [
            .. country.StrategicResources.StartStrategicResources
                .Select(resource => resource.Key)
                .Where(resource => industries.Any(industry => industry.ResourceKey == resource)),
        ]);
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
