using Foundation.Services;
using Foundation.Values;
using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Influence;

public sealed class SpheresOfInfluenceSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<SphereOfInfluenceSettingsData> SpheresOfInfluenceSettings { get; set; } = [];
    public SphereOfInfluenceWorldMapRewardSettingsData? WorldMapRewardSettings { get; set; }

    /// <summary>After a failed revolt the followers are divided by this: 2 leaves half of them.</summary>
    public float RevoltFailedFollowersDivideValue { get; set; }

    [JsonIgnore]
    public bool IsValidate =>
        WorldMapRewardSettings != null
        && SpheresOfInfluenceSettings is { Count: > 0 }
        && SpheresOfInfluenceSettings.TrueForAll(sphere => sphere.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()));
}

/// <summary>The settings of one kind of influence.</summary>
public interface ISphereOfInfluenceSettingsData : IUpgradedInfo
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<IBenefitSphereOfInfluenceData> Benefits { get; }
    string Description { get; }

    /// <summary>Seconds of play until influence spreads again.</summary>
    float TargetTickTimeToUpdate { get; }

    IReadOnlyList<string> SphereOfInfluencePowerTags { get; }

    /// <summary>The highest level's value is the most temples a player can have.</summary>
    UpgradeData CountSphereOfInfluenceBuildingsUpgrade { get; }

    UpgradeData SpreadingSpeedSphereOfInfluenceUpgrade { get; }
    Picture? Icon { get; }
}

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
}

/// <summary>When followers leave a reward on the map, and how much.</summary>
public sealed class SphereOfInfluenceWorldMapRewardSettingsData
{
    public int TargetCountFollowersToActiveReward { get; set; }
    public float MinMoneyReward { get; set; }
    public float MaxMoneyReward { get; set; }

    /// <summary>Seconds until the reward is gone.</summary>
    public float DurationActiveReward { get; set; }
}

public interface ISpheresOfInfluenceDataManager : IRemoteDataManager
{
    ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key);

    SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings();

    /// <summary>A failed revolt divides the followers by this.</summary>
    float GetRevoltFailedFollowersDivideValue();
}

/// <inheritdoc cref="ISpheresOfInfluenceDataManager"/>
public sealed partial class SpheresOfInfluenceDataManager
    : BaseRemoteDataManager<SpheresOfInfluenceSettingsData>, ISpheresOfInfluenceDataManager
{
    /// <summary>After a failed revolt the followers are divided by this, if the data set names nothing else.</summary>
    private const float UsualDivideValue = 2;

    [Service] private InfluenceBenefitsAssets _benefits;

    public override string GetSaveFileName() => "SpheresOfInfluence.json";

    public ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key) =>
        CurrentSettingsData.SpheresOfInfluenceSettings.Find(sphere => sphere.Key == key);

    public SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings() => CurrentSettingsData.WorldMapRewardSettings!;

    public float GetRevoltFailedFollowersDivideValue() => CurrentSettingsData.RevoltFailedFollowersDivideValue;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var sphere in CurrentSettingsData.SpheresOfInfluenceSettings)
        {
            sphere.Benefits = _benefits.Benefits;
            sphere.Icon = Pictures.Get(sphere.Key, "sphere");
            Pictures.SetIcons(sphere.GetAllUpgrades());
        }

        // With 1 or less, a failed revolt would bring new followers.
        if (CurrentSettingsData.RevoltFailedFollowersDivideValue <= 1)
            CurrentSettingsData.RevoltFailedFollowersDivideValue = UsualDivideValue;
    }
}
