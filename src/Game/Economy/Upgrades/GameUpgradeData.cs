using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Economy.Upgrades;

/// <inheritdoc cref="IGameUpgradeData"/>
public sealed class GameUpgradeData : IGameUpgradeData
{
    private UpgradeLevels _levels = new([]);

    public GameUpgradeData() { }

    public GameUpgradeData(IGameUpgradeData source) : this(source, source.CurrentUpgradeLevel) { }

    public GameUpgradeData(IUpgradeData definition, int currentLevel)
    {
        Key = definition.Key;
        Name = definition.Name;
        Icon = definition.Icon;
        Description = definition.Description;
        UpgradesLevels = [.. definition.UpgradesLevels];
        CurrentUpgradeLevel = currentLevel;
    }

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
    public int CurrentUpgradeLevel { get; set; }

    IReadOnlyList<IUpgradeLeveData> IUpgradeData.UpgradesLevels => UpgradesLevels;

    public IUpgradeLeveData? GetUpgradeLevel(int level) => _levels.Find(level);

    public IUpgradeLeveData? GetCurrentLevelUpgrade() => GetUpgradeLevel(CurrentUpgradeLevel);

    public IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level) => _levels.UpTo(level);

    public bool IsMaxUpgradedLevel() => GetUpgradeLevel(CurrentUpgradeLevel + 1) == null;
}
