using Game.Economy.Upgrades;

namespace Game.Economy.Trading;

/// <inheritdoc cref="ITradingMissionSettingsData"/>
public sealed class TradingMissionSettingsData : ITradingMissionSettingsData
{
    public float TotalTimeDurationMission { get; set; }
    public float MissionsRefreshInterval { get; set; }
    public float BaseMoneyReward { get; set; }
    public UpgradeData CountShipsUpgrade { get; set; } = new();
    public UpgradeData ShipsCapacityUpgrade { get; set; } = new();

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [CountShipsUpgrade, ShipsCapacityUpgrade];

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
