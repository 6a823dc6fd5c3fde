namespace Game.World.Countries;

/// <summary>A country of the catalogue with what it starts with and what it shows in its own way.</summary>
public interface ICountrySettingsData : ICountryInfo
{
    CountryArmyDataPreset? DefaultArmyPreset { get; }
    CountryBuildingsDataPreset? OwnerBuildingsPreset { get; }
    CountryBuildingsDataPreset? ColonizedBuildingsPreset { get; }
    CountryGameStrategyResourcesDataPreset StrategicResourcesPresset { get; }
    IReadOnlyList<CountryOverrideIndustryData> OverrideIndustries { get; }
    CountryOverrideArmiesData? OverrideArmies { get; }
    IReadOnlyList<CountryOverrideWorldEventData> OverrideWorldEvents { get; }

    /// <summary>Just enough of the country for a list to choose from: key, name and flag.</summary>
    ICountrySettingsData Clone();
}
