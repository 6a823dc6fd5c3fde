using Foundation.Values;

namespace Game.Economy.Upgrades;

/// <summary>An upgrade track: everything that a player raises level by level.</summary>
public interface IUpgradeData
{
    string Key { get; }
    string Name { get; }
    Picture? Icon { get; }
    IReadOnlyList<IUpgradeLeveData> UpgradesLevels { get; }
    string Description { get; }

    /// <returns>None when the track has no such level.</returns>
    IUpgradeLeveData? GetUpgradeLevel(int level);

    /// <summary>All levels reached at this one, in the order of the data. The same list answers every time.</summary>
    IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level);
}
