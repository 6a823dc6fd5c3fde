namespace Game.Economy.Upgrades;

/// <inheritdoc cref="IGameUpgradeData"/>
public sealed class GameUpgradeData : UpgradeTrack, IGameUpgradeData
{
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

    public int CurrentUpgradeLevel { get; set; }

    public IUpgradeLeveData? GetCurrentLevelUpgrade() => GetUpgradeLevel(CurrentUpgradeLevel);

    public bool IsMaxUpgradedLevel() => GetUpgradeLevel(CurrentUpgradeLevel + 1) == null;
}
