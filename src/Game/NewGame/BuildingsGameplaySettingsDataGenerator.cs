/*
 * Turns lists of building keys from the settings into building infos, and those into the building
 * records of a player's country. Init has to run first, since it supplies the key lists for base
 * and colonized countries. The Default methods chain the two steps: keys are looked up in the
 * buildings manager, then the infos become records. A preset skips the lookup and goes straight to
 * records.
 */
using Foundation.Services;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Records;

namespace Game.NewGame;

/// <summary>Makes the buildings that a country starts with.</summary>
public sealed partial class BuildingsGameplaySettingsDataGenerator : IGameplaySettingsDataGenerator
{
    [Service] private IBuildingsDataManager _buildingsDataManager;
    private GameplayBuildingsSettingsData _buildingsSettings = new();

    /// <summary>
    /// Replaces the initial object, so settings without building settings would make the default
    /// getters throw.
    /// </summary>
    public void Init(GameplaySettingsData settings) => _buildingsSettings = settings.GameplayBuildingsSettings!;

    public List<IBuildingInfo> GetDefaultPlayerBaseCountryBuildingsInfo() =>
        GenerateCountryBuildings(_buildingsSettings.DefaultPlayerBaseCountryBuildings);

    public List<IBuildingInfo> GetDefaultPlayerColonizedCountryBuildingsInfo() =>
        GenerateCountryBuildings(_buildingsSettings.DefaultPlayerColonizedCountryBuildings);

    public List<PlayerBuildingData> GenerateDefaultPlayerBaseCountryBuildings() =>
        GeneratePlayerCountryBuildings(GetDefaultPlayerBaseCountryBuildingsInfo());

    public List<PlayerBuildingData> GenerateDefaultPlayerColonizedCountryBuildings() =>
        GeneratePlayerCountryBuildings(GetDefaultPlayerColonizedCountryBuildingsInfo());

    /// <summary>The buildings as they stand before any upgrade.</summary>
    public List<PlayerBuildingData> GeneratePlayerCountryBuildings(IEnumerable<IBuildingInfo> buildings) =>
        [.. buildings.Select(building => new PlayerBuildingData { Key = building.Key })];

    /// <summary>
    /// Keeps the preset's upgrade levels, and does not check its keys against the buildings
    /// manager.
    /// </summary>
    public List<PlayerBuildingData> GeneratePlayerCountryBuildings(CountryBuildingsDataPreset preset) =>
        [.. preset.Buildings.Select(building => new PlayerBuildingData { Key = building.Key, CurrentUpgradeLevel = building.Level })];

    /// <summary>The buildings with these keys, without unknown ones.</summary>
    public List<IBuildingInfo> GenerateCountryBuildings(IEnumerable<string> buildingKeys) =>
        [.. buildingKeys.Select(_buildingsDataManager.GetBuildingInfo).OfType<IBuildingInfo>()];
}
