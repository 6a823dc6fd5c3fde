using Game.Configuration;
using Game.World.Records;

namespace Game.World.Buildings;

/// <summary>The catalogue of buildings.</summary>
public interface IBuildingsDataManager : IRemoteDataManager
{
    IBuildingInfo? GetBuildingInfo(string key);

    /// <returns>None when the building lacks one of the tags.</returns>
    IBuildingInfo? GetBuildingInfo(string key, IReadOnlyCollection<string> tags);

    IReadOnlyList<IBuildingInfo> GetAllBuildings();

    /// <summary>The buildings that have all these tags.</summary>
    List<IBuildingInfo> GetAllBuildings(IReadOnlyCollection<string> tags);

    /// <summary>A building as it stands in a country, or none when the catalogue has lost its kind.</summary>
    GameBuildingData? GetGameBuildingData(PlayerBuildingData building);

    IBuildingUpgradeLevelData? GetBuildingUpgradeLevelInfo(string buildingKey, int targetLevel);

    /// <summary>All levels that a building has behind it.</summary>
    List<IBuildingUpgradeLevelData> GetBuildingUpgradedLevelsInfo(string buildingKey, int currentLevel);

    bool IsBuildingCanUpgrade(string buildingKey, int targetLevel);
}
