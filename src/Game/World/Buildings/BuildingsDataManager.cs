/*
 * Holds the catalogue of buildings, answers questions about kinds and levels, and checks the
 * content behind it. CheckAndUpdatedSettingsData has to run after the settings change, because it
 * fills in the pictures and rebuilds the index by key. Lookups of a single building or level go
 * through that index, while the lists of buildings come straight from the current settings.
 * Unknown keys give null, false or an empty list instead of an exception.
 */
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <summary>The catalogue of buildings.</summary>
public sealed class BuildingsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<BuildingInfo> Buildings { get; set; } = [];

    /// <summary>
    /// Computed from the buildings, so it is kept out of the JSON. An empty catalogue or one
    /// negative price makes it false; a price of 0 and a building without levels both pass.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate =>
        Buildings is { Count: > 0 }
            && Buildings.TrueForAll(building => building.UpgradeLevels.TrueForAll(level => level.UpgradePrice >= 0));
}

/// <summary>The catalogue of buildings.</summary>
public interface IBuildingsDataManager : IRemoteDataManager
{
    IBuildingInfo? GetBuildingInfo(string key);

    /// <returns>None when the building lacks one of the tags.</returns>
    IBuildingInfo? GetBuildingInfo(string key, IReadOnlyCollection<string> tags);

    IReadOnlyList<IBuildingInfo> GetAllBuildings();

    /// <summary>The buildings that have all these tags.</summary>
    List<IBuildingInfo> GetAllBuildings(IReadOnlyCollection<string> tags);

    /// <summary>A building of a country, or null when its kind no longer exists.</summary>
    GameBuildingData? GetGameBuildingData(PlayerBuildingData building);

    IBuildingUpgradeLevelData? GetBuildingUpgradeLevelInfo(string buildingKey, int targetLevel);

    /// <summary>All levels that a building has behind it.</summary>
    List<IBuildingUpgradeLevelData> GetBuildingUpgradedLevelsInfo(string buildingKey, int currentLevel);

    bool IsBuildingCanUpgrade(string buildingKey, int targetLevel);
}

/// <inheritdoc cref="IBuildingsDataManager"/>
public sealed class BuildingsDataManager : BaseRemoteDataManager<BuildingsSettingsData>, IBuildingsDataManager
{
    /// <summary>
    /// Empty until CheckAndUpdatedSettingsData has run, so every lookup by key finds nothing before
    /// that.
    /// </summary>
    private readonly Dictionary<string, BuildingInfo> _byKey = [];

    public override string GetSaveFileName() => "Buildings.json";

    public IBuildingInfo? GetBuildingInfo(string key) => _byKey.GetValueOrDefault(key);

    public IBuildingInfo? GetBuildingInfo(string key, IReadOnlyCollection<string> tags) =>
        GetBuildingInfo(key) is { } building && HasAll(building, tags) ? building : null;

    /// <summary>
    /// Hands out the list of the settings itself, not a copy.
    /// </summary>
    public IReadOnlyList<IBuildingInfo> GetAllBuildings() => CurrentSettingsData.Buildings;

    public List<IBuildingInfo> GetAllBuildings(IReadOnlyCollection<string> tags) =>
        [.. CurrentSettingsData.Buildings.Where(building => HasAll(building, tags))];

    /// <summary>
    /// Joins the catalogue's description of the kind with the level stored for the country.
    /// </summary>
    public GameBuildingData? GetGameBuildingData(PlayerBuildingData building) =>
        GetBuildingInfo(building.Key) is { } info ? new GameBuildingData(info, building.CurrentUpgradeLevel) : null;

    public IBuildingUpgradeLevelData? GetBuildingUpgradeLevelInfo(string buildingKey, int targetLevel) =>
        GetBuildingInfo(buildingKey)?.GetUpgradeLevelInfo(targetLevel);

    /// <summary>
    /// The current level is included: with levels 0 to 3 and a current level of 2, the result is 0,
    /// 1 and 2. An unknown building gives an empty list.
    /// </summary>
    public List<IBuildingUpgradeLevelData> GetBuildingUpgradedLevelsInfo(string buildingKey, int currentLevel) =>
        [.. GetBuildingInfo(buildingKey)?.UpgradeLevels.Where(level => level.Level <= currentLevel) ?? []];

    /// <summary>
    /// Pass the level to be reached, not the present one; it is possible exactly when the catalogue
    /// lists that level.
    /// </summary>
    public bool IsBuildingCanUpgrade(string buildingKey, int targetLevel) => GetBuildingUpgradeLevelInfo(buildingKey, targetLevel) != null;

    public override void CheckAndUpdatedSettingsData()
    {
        // Without this, buildings that are gone from the new settings would still be found by key.
        _byKey.Clear();
        foreach (var building in CurrentSettingsData.Buildings)
        {
            // The pictures are not part of the JSON, so they have to be set again for each newly
            // loaded catalogue.
            building.Image = Pictures.Get(building.Key + "_background", "building_background");
            building.PreviewImage = Pictures.Get(building.Key, "building");
            building.PictogramImage = Pictures.Get(building.Key + "_pictogram", "building_pictogram");
            // If a key occurs twice, the first building keeps it; the second still appears in
            // GetAllBuildings.
            _byKey.TryAdd(building.Key, building);
        }
    }

    /// <summary>
    /// An empty collection of tags matches every building.
    /// </summary>
    private static bool HasAll(IBuildingInfo building, IReadOnlyCollection<string> tags) => tags.All(building.Tags.Contains);
}

/// <summary>Checks the catalogue of buildings.</summary>
public sealed class BuildingsCheck : ContentCheck
{
    protected override string FileName => "JSON/Buildings.json";

    protected override void Check()
    {
        var buildings = Content.Read<BuildingsSettingsData>(FileName).Buildings;
        RequireUnique(buildings.Select(building => building.Key));

        foreach (var building in buildings)
        {
            Require(building.Name.Length > 0 && building.Description.Length > 0, building.Key, "needs a name and a description");

            // Level 0 is the building before any upgrade: only those that do something at once need one.
            var levels = building.UpgradeLevels.ConvertAll(level => (level.Level, level.UpgradePrice));
            // The last argument follows the first entry of the list, so the order of levels in the
            // JSON matters here.
            RequireLevels(building.Key, levels, levels is [{ Level: 0 }, ..] ? 0 : 1);
            RequirePicture(building.Key);
        }

        // One level of one building with the effect is enough for each key.
        foreach (var key in new[] { EffectKeys.OpenBank, EffectKeys.OpenTrade })
            Require(
                buildings.Exists(building => building.UpgradeLevels.Exists(level => level.Effects.Exists(effect => effect.Key == key))),
                key,
                "has to come with a building, since it opens something that needs one");
    }
}
