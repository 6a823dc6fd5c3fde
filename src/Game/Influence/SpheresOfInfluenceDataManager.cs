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

    /// <summary>What makes faith dearer and slower abroad.</summary>
    public FaithAbroadSettingsData Abroad { get; set; } = new();

    /// <summary>A failed revolt leaves this part of the followers: 2 leaves half of them.</summary>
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

/// <summary>
/// How prices of temples and preachers grow abroad, with the country and with all others that have temples of the player, and how fast people
/// turn to a faith from abroad at most.
/// </summary>
public sealed class FaithAbroadSettingsData
{
    /// <summary>Where no more people live, prices are those of home.</summary>
    public float PeopleForUsualPrice { get; set; } = 1_000_000;

    /// <summary>With 1, twice the people make it twice as dear; with less, large countries are a bargain.</summary>
    public float PowerOfPeople { get; set; }

    /// <summary>After so many other countries, the price is twice as high.</summary>
    public float CountriesThatDouble { get; set; } = 1;

    /// <summary>With 2, the first few countries hardly matter, and three times as many as those that double the price make it ten times as high.</summary>
    public float PowerOfCountries { get; set; }

    /// <summary>Seconds until a whole country follows, however many temples stand there. It is that of a country with the usual price.</summary>
    public float SecondsToWinCountry { get; set; } = 300;

    /// <summary>With 0.1, a hundred times the people take 1.6 times as long.</summary>
    public float PowerOfSeconds { get; set; } = 0.1f;

    /// <summary>
    /// In a great power, the same temples win people so many times as slowly as in others of its size, and no money makes it faster. So it needs more of
    /// them.
    /// </summary>
    public float SlownessOfGreatPower { get; set; } = 1;

    /// <summary>How many times as many people a temple wins abroad as at home. It makes the same pace cheaper.</summary>
    public float Zeal { get; set; } = 1;

    /// <summary>Crowds draw crowds. With 0.4, a temple among a hundred times the people wins six times as many, or only the smallest countries could be paid.</summary>
    public float PowerOfZeal { get; set; }

    /// <summary>With so many temples of his own, the player's home turns to him at the pace of a country abroad, or faster. The first one is a gift, and doesn't count.</summary>
    public float TemplesToWinHome { get; set; } = 2;
}

public interface ISpheresOfInfluenceDataManager : IRemoteDataManager
{
    ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key);

    SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings();

    FaithAbroadSettingsData GetAbroadSettings();

    /// <summary>A failed revolt divides the followers by this.</summary>
    float GetRevoltFailedFollowersDivideValue();
}

/// <inheritdoc cref="ISpheresOfInfluenceDataManager"/>
public sealed class SpheresOfInfluenceDataManager : BaseRemoteDataManager<SpheresOfInfluenceSettingsData>, ISpheresOfInfluenceDataManager
{
    private const float UsualDivideValue = 2;

    private IInfluenceBenefitsAssets _benefits = null!;

    public void Construct(IInfluenceBenefitsAssets benefits) => _benefits = benefits;

    public override string GetSaveFileName() => "SpheresOfInfluence.json";

    public ISphereOfInfluenceSettingsData? GetSphereOfInfluenceSettings(string key) =>
        CurrentSettingsData.SpheresOfInfluenceSettings.Find(sphere => sphere.Key == key);

    public SphereOfInfluenceWorldMapRewardSettingsData GetWorldMapRewardSettings() => CurrentSettingsData.WorldMapRewardSettings!;

    public FaithAbroadSettingsData GetAbroadSettings() => CurrentSettingsData.Abroad;

    public float GetRevoltFailedFollowersDivideValue() => CurrentSettingsData.RevoltFailedFollowersDivideValue;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var sphere in CurrentSettingsData.SpheresOfInfluenceSettings)
        {
            sphere.Benefits = _benefits.Benefits;
            sphere.Icon = Pictures.Get(sphere.Key, "sphere");
            Pictures.SetIcons(sphere.GetAllUpgrades());
        }

        // Anything up to 1 would reward a failed revolt with new followers.
        if (CurrentSettingsData.RevoltFailedFollowersDivideValue <= 1)
            CurrentSettingsData.RevoltFailedFollowersDivideValue = UsualDivideValue;
    }
}
