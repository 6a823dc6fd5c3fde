using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <inheritdoc cref="IBuildingInfo"/>
public sealed class BuildingInfo : IBuildingInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public Picture? Image { get; set; }

    [JsonIgnore]
    public Picture? PreviewImage { get; set; }

    [JsonIgnore]
    public Picture? PictogramImage { get; set; }

    [JsonIgnore]
    public Colour Color { get; set; } = Colour.Black;

    public List<BuildingUpgradeLevelData> UpgradeLevels { get; set; } = [];
    public List<string> Tags { get; set; } = [];

    IReadOnlyList<IBuildingUpgradeLevelData> IBuildingInfo.UpgradeLevels => UpgradeLevels;
    IReadOnlyList<string> IBuildingInfo.Tags => Tags;

    public IBuildingUpgradeLevelData? GetUpgradeLevelInfo(int level) => UpgradeLevels.Find(entry => entry.Level == level);

    public int GetMaxLevelsCount() => UpgradeLevels.Count;
}
