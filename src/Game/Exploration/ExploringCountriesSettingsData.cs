using Foundation.Values;
using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Exploration;

/// <inheritdoc cref="IExploringCountriesSettingsData"/>
public sealed class ExploringCountriesSettingsData : IExploringCountriesSettingsData, IRemoteConfigsData
{
    public int Version { get; set; }
    public float ExploringDurationPerOneDistance { get; set; }
    public float ExploringMinimumDuration { get; set; }
    public float ExploringRewardPerOneDistance { get; set; }
    public Vector2IntSimplified ResourcesRewardRange { get; set; }
    public UpgradeData? CountResearchersUpgrade { get; set; }
    public UpgradeData? SpeedExploringUpgrade { get; set; }

    [JsonIgnore]
    public bool IsValidate => CountResearchersUpgrade?.HasSoundPrices() == true && SpeedExploringUpgrade?.HasSoundPrices() == true;

    UpgradeData IExploringCountriesSettingsData.CountResearchersUpgrade => CountResearchersUpgrade!;
    UpgradeData IExploringCountriesSettingsData.SpeedExploringUpgrade => SpeedExploringUpgrade!;

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [CountResearchersUpgrade!, SpeedExploringUpgrade!];

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);

    public Vector2IntSimplified GetResourcesRewardRange() => ResourcesRewardRange;
}
