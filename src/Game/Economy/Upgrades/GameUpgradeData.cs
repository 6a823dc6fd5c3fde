namespace Game.Economy.Upgrades;

/// <summary>An upgrade track with the level that a player or country has reached.</summary>
public interface IGameUpgradeData : IUpgradeData
{
    int CurrentUpgradeLevel { get; }

    bool IsMaxUpgradedLevel();
}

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

    public bool IsMaxUpgradedLevel() => GetUpgradeLevel(CurrentUpgradeLevel + 1) == null;
}
