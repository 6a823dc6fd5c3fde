using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Exploration;

public interface IExploringCountriesSettingsData : IUpgradedInfo
{
    /// <summary>Seconds for each unit of the map.</summary>
    float ExploringDurationPerOneDistance { get; }

    /// <summary>Money for each unit of the map.</summary>
    float ExploringRewardPerOneDistance { get; }

    float ExploringMinimumDuration { get; }

    /// <summary>A level's value is the number of researchers.</summary>
    UpgradeData CountResearchersUpgrade { get; }

    UpgradeData SpeedExploringUpgrade { get; }

    /// <summary>How much of a resource an exploration brings: from X up to the one before Y.</summary>
    Vector2IntSimplified GetResourcesRewardRange();
}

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

    public Vector2IntSimplified GetResourcesRewardRange() => ResourcesRewardRange;
}

public interface IExploringCountriesDataManager : IRemoteDataManager
{
    IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData();

    /// <summary>The researchers of a country that has none yet.</summary>
    PlayerArmyUnitData GenerateDefaultPlayerResearchersData();
}

/// <inheritdoc cref="IExploringCountriesDataManager"/>
public sealed class ExploringCountriesDataManager : BaseRemoteDataManager<ExploringCountriesSettingsData>, IExploringCountriesDataManager
{
    public override string GetSaveFileName() => "ExploringCountriesSettings.json";

    public IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData() => CurrentSettingsData;

    public PlayerArmyUnitData GenerateDefaultPlayerResearchersData() => new() { Key = CurrentSettingsData.CountResearchersUpgrade!.Key };

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}

public sealed class ExplorationCheck : ContentCheck
{
    protected override string FileName => "JSON/ExploringCountriesSettings.json";

    protected override void Check()
    {
        var data = Content.Read<ExploringCountriesSettingsData>(FileName);
        Require(
            data is { ExploringDurationPerOneDistance: > 0, ExploringMinimumDuration: > 0, ExploringRewardPerOneDistance: > 0 },
            FileName,
            "needs durations and a reward above 0");
        Require(data.ResourcesRewardRange.X < data.ResourcesRewardRange.Y, nameof(data.ResourcesRewardRange), "has to rise");
        RequireTrack(data.CountResearchersUpgrade, UpgradeKeys.CountResearchers, firstLevel: 0);
        RequireTrack(data.SpeedExploringUpgrade, UpgradeKeys.SpeedExploring, firstLevel: 0);
        foreach (var level in data.GetAllUpgrades().SelectMany(track => track.UpgradesLevels))
            Require(level.Value > 0, level.Key, "needs a value above 0");
    }
}
