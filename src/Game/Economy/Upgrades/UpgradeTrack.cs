using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Economy.Upgrades;

/// <summary>What every upgrade track has. Incomes and views ask for its levels many times a second, so answers are kept.</summary>
public abstract class UpgradeTrack : IUpgradeData
{
    private readonly Dictionary<int, IReadOnlyList<IUpgradeLeveData>> _levelsUpTo = [];

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public List<IUpgradeLeveData> UpgradesLevels
    {
        get;
        set
        {
            field = value;
            _levelsUpTo.Clear();
        }
    } = [];

    public string Description { get; set; } = "";

    IReadOnlyList<IUpgradeLeveData> IUpgradeData.UpgradesLevels => UpgradesLevels;

    /// <summary>A level with a price below 0 would pay the player for buying it.</summary>
    public bool HasSoundPrices() => UpgradesLevels.TrueForAll(level => level.Price >= 0);

    public IUpgradeLeveData? GetUpgradeLevel(int level)
    {
        for (var i = UpgradesLevels.Count - 1; i >= 0; i--)
            if (UpgradesLevels[i].Level == level)
                return UpgradesLevels[i];

        return null;
    }

    public IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level)
    {
        if (!_levelsUpTo.TryGetValue(level, out var reached))
            _levelsUpTo[level] = reached = UpgradesLevels.FindAll(entry => entry.Level <= level);

        return reached;
    }
}
