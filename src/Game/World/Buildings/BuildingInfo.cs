using Foundation.Values;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <summary>A kind of building and all its levels.</summary>
public interface IBuildingInfo : IBaseBuildingData
{
    IReadOnlyList<IBuildingUpgradeLevelData> UpgradeLevels { get; }
    IReadOnlyList<string> Tags { get; }

    /// <returns>None when the building has no such level.</returns>
    IBuildingUpgradeLevelData? GetUpgradeLevelInfo(int level);

    int GetMaxLevelsCount();
}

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

/// <summary>A level of a building: its price and what it brings.</summary>
public interface IBuildingUpgradeLevelData
{
    int Level { get; }
    float UpgradePrice { get; }

    /// <summary>Money per second.</summary>
    float MoneyIncome { get; }

    /// <summary>One is shown as a hundred thousand people reached.</summary>
    float InfluencePower { get; }

    IReadOnlyList<IEffectData> Effects { get; }
    string Description { get; }
}

/// <inheritdoc cref="IBuildingUpgradeLevelData"/>
public sealed class BuildingUpgradeLevelData : IBuildingUpgradeLevelData
{
    public int Level { get; set; }
    public float UpgradePrice { get; set; }
    public float MoneyIncome { get; set; }
    public float InfluencePower { get; set; }
    public List<IEffectData> Effects { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<IEffectData> IBuildingUpgradeLevelData.Effects => Effects;
}
