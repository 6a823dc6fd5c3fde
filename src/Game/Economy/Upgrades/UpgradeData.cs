using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Economy.Upgrades;

/// <summary>An upgrade track as a data set holds it, shared by all countries and players.</summary>
public sealed class UpgradeData : IUpgradeData
{
    private UpgradeLevels _levels = new([]);

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public List<IUpgradeLeveData> UpgradesLevels
    {
        get => _levels.All;
        set => _levels = new UpgradeLevels(value);
    }

    public string Description { get; set; } = "";

    /// <summary>Skills that raise the track, told to the player.</summary>
    public List<string> AffectedBySkills { get; set; } = [];

    IReadOnlyList<IUpgradeLeveData> IUpgradeData.UpgradesLevels => UpgradesLevels;

    public IUpgradeLeveData? GetUpgradeLevel(int level) => _levels.Find(level);

    public IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level) => _levels.UpTo(level);
}
