using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <summary>The two tracks that every country has besides those of its armies.</summary>
public interface IMilitaryInfo
{
    Picture? Icon { get; }

    /// <summary>Its level unlocks kinds of units.</summary>
    UpgradeData MilitaryUpgrade { get; }

    UpgradeData LogisticsUpgrade { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);
}
