using Foundation.Values;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Influence;

/// <inheritdoc cref="ISphereOfInfluenceSettingsData"/>
public sealed class SphereOfInfluenceSettingsData : ISphereOfInfluenceSettingsData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public IReadOnlyList<IBenefitSphereOfInfluenceData> Benefits { get; set; } = [];

    public string Description { get; set; } = "";
    public float TargetTickTimeToUpdate { get; set; } = 1;
    public List<string> SphereOfInfluencePowerTags { get; set; } = [];
    public UpgradeData CountSphereOfInfluenceBuildingsUpgrade { get; set; } = new();
    public UpgradeData SpreadingSpeedSphereOfInfluenceUpgrade { get; set; } = new();

    [JsonIgnore]
    public Picture? Icon { get; set; }

    IReadOnlyList<string> ISphereOfInfluenceSettingsData.SphereOfInfluencePowerTags => SphereOfInfluencePowerTags;

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [CountSphereOfInfluenceBuildingsUpgrade, SpreadingSpeedSphereOfInfluenceUpgrade];

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
