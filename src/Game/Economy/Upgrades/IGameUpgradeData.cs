namespace Game.Economy.Upgrades;

/// <summary>An upgrade track with the level that a player or country has reached.</summary>
public interface IGameUpgradeData : IUpgradeData
{
    int CurrentUpgradeLevel { get; }

    bool IsMaxUpgradedLevel();
}
