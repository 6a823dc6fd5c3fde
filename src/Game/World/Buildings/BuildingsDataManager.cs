using Game.Configuration;
using Game.World.Records;

namespace Game.World.Buildings;

/// <inheritdoc cref="IBuildingsDataManager"/>
public sealed class BuildingsDataManager : BaseRemoteDataManager<BuildingsSettingsData>, IBuildingsDataManager
{
    private readonly Dictionary<string, BuildingInfo> _byKey = [];

    public override string GetSaveFileName() => "Buildings.json";

    public IBuildingInfo? GetBuildingInfo(string key) => _byKey.GetValueOrDefault(key);

    public IBuildingInfo? GetBuildingInfo(string key, IReadOnlyCollection<string> tags) =>
        GetBuildingInfo(key) is { } building && HasAll(building, tags) ? building : null;

    public IReadOnlyList<IBuildingInfo> GetAllBuildings() => CurrentSettingsData.Buildings;

    public List<IBuildingInfo> GetAllBuildings(IReadOnlyCollection<string> tags) =>
        [.. CurrentSettingsData.Buildings.Where(building => HasAll(building, tags))];

    public GameBuildingData? GetGameBuildingData(PlayerBuildingData building) =>
        GetBuildingInfo(building.Key) is { } info ? new GameBuildingData(info, building.CurrentUpgradeLevel) : null;

    public IBuildingUpgradeLevelData? GetBuildingUpgradeLevelInfo(string buildingKey, int targetLevel) =>
        GetBuildingInfo(buildingKey)?.GetUpgradeLevelInfo(targetLevel);

    public List<IBuildingUpgradeLevelData> GetBuildingUpgradedLevelsInfo(string buildingKey, int currentLevel) =>
        [.. GetBuildingInfo(buildingKey)?.UpgradeLevels.Where(level => level.Level <= currentLevel) ?? []];

    public bool IsBuildingCanUpgrade(string buildingKey, int targetLevel) => GetBuildingUpgradeLevelInfo(buildingKey, targetLevel) != null;

    public override void CheckAndUpdatedSettingsData()
    {
        _byKey.Clear();
        foreach (var building in CurrentSettingsData.Buildings)
        {
            building.Image = Pictures.Get(building.Key + "_background", "building_background");
            building.PreviewImage = Pictures.Get(building.Key, "building");
            building.PictogramImage = Pictures.Get(building.Key + "_pictogram", "building_pictogram");
            _byKey.TryAdd(building.Key, building);
        }
    }

    private static bool HasAll(IBuildingInfo building, IReadOnlyCollection<string> tags) => tags.All(building.Tags.Contains);
}
