/*
 * Holds the two military tracks as read from JSON, with an icon set in code; GetUpgrade searches
 * GetAllUpgrades, so a track missing there can't be found by key.
 */
using Foundation.Values;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <inheritdoc cref="IMilitaryInfo"/>
public sealed class MilitaryInfo : IMilitaryInfo
{
    [JsonIgnore]
    public Picture? Icon { get; set; }

    public UpgradeData MilitaryUpgrade { get; set; } = new();
    public UpgradeData LogisticsUpgrade { get; set; } = new();

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [MilitaryUpgrade, LogisticsUpgrade];

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
