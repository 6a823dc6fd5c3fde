using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>A kind of unit of the catalogue.</summary>
public interface IArmyUnitInfo : IBaseArmyUnitData
{
    IReadOnlyList<IArmyUnitUpgradeLevelData> UpgradeLevels { get; }
    ConditionsContainerInfo? ConditionsForUnlocking { get; }

    /// <returns>None when the unit has no such level.</returns>
    IArmyUnitUpgradeLevelData? GetUpgradeLevel(int level);

    /// <summary>All levels reached at this one. The same list answers every time.</summary>
    IReadOnlyList<IArmyUnitUpgradeLevelData> GetUpgradeLevelsUpTo(int targetLevel);
}

/// <inheritdoc cref="IArmyUnitInfo"/>
public class ArmyUnitInfo : IArmyUnitInfo
{
    private readonly Dictionary<int, IReadOnlyList<IArmyUnitUpgradeLevelData>> _levelsUpTo = [];

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public float PricePerUnit { get; set; }
    public float PowerPerUnit { get; set; }
    public List<ArmyUnitUpgradeLevelData> UpgradeLevels { get; set; } = [];
    public ConditionsContainerInfo? ConditionsForUnlocking { get; set; }

    IReadOnlyList<IArmyUnitUpgradeLevelData> IArmyUnitInfo.UpgradeLevels => UpgradeLevels;

    public IArmyUnitUpgradeLevelData? GetUpgradeLevel(int level)
    {
        foreach (var entry in UpgradeLevels)
            if (entry.Level == level)
                return entry;

        return null;
    }

    public IReadOnlyList<IArmyUnitUpgradeLevelData> GetUpgradeLevelsUpTo(int targetLevel)
    {
        if (!_levelsUpTo.TryGetValue(targetLevel, out var levels))
            _levelsUpTo[targetLevel] = levels = UpgradeLevels.FindAll(entry => entry.Level <= targetLevel);

        return levels;
    }
}

/// <summary>A level of a kind of unit.</summary>
public interface IArmyUnitUpgradeLevelData
{
    int Level { get; }
    float Price { get; }

    /// <summary>Power that each unit gains by the level.</summary>
    float AddPower { get; }

    string Description { get; }
}

/// <inheritdoc cref="IArmyUnitUpgradeLevelData"/>
public sealed class ArmyUnitUpgradeLevelData : IArmyUnitUpgradeLevelData
{
    public int Level { get; set; }
    public float Price { get; set; }
    public float AddPower { get; set; }
    public string Description { get; set; } = "";
}
