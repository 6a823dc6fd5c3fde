using Game.Economy.Upgrades;

namespace Game.Economy.Trading;

/// <summary>What all trading missions have in common.</summary>
public interface ITradingMissionSettingsData
{
    float TotalTimeDurationMission { get; }

    /// <summary>Seconds until new missions are on offer.</summary>
    float MissionsRefreshInterval { get; }

    float BaseMoneyReward { get; }

    /// <summary>A level's value is the number of fleets.</summary>
    UpgradeData CountShipsUpgrade { get; }

    /// <summary>A level's value is money on top of every reward.</summary>
    UpgradeData ShipsCapacityUpgrade { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);
}
