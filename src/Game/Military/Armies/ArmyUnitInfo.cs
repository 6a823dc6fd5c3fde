using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Military.Armies;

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
