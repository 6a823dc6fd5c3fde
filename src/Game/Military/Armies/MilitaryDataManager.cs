/*
 * Loads the settings of the two military tracks, offers them through IMilitaryDataManager, and
 * checks them. MilitarySettingsData is the root of the JSON, and its Info holds the tracks. After
 * loading, CheckAndUpdatedSettingsData adds the pictures, which the JSON doesn't contain.
 * MilitaryCheck reads the content file by itself, without the manager.
 */
using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The settings of the military tracks.</summary>
public sealed class MilitarySettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public MilitaryInfo? Info { get; set; }

    /// <summary>
    /// False as well when Info is missing, because null doesn't equal true.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate => Info?.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()) == true;
}

/// <summary>The two tracks that every country has besides those of its armies.</summary>
public interface IMilitaryInfo
{
    Picture? Icon { get; }

    /// <summary>Its level unlocks kinds of units.</summary>
    UpgradeData MilitaryUpgrade { get; }

    UpgradeData LogisticsUpgrade { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    /// <summary>
    /// Null when neither track has the key.
    /// </summary>
    UpgradeData? GetUpgrade(string upgradeKey);
}

/// <inheritdoc cref="IMilitaryInfo"/>
public sealed class MilitaryInfo : IMilitaryInfo
{
    [JsonIgnore]
    public Picture? Icon { get; set; }

    public UpgradeData MilitaryUpgrade { get; set; } = new();
    public UpgradeData LogisticsUpgrade { get; set; } = new();

    /// <summary>
    /// Validation, icons and GetUpgrade rely on this list, so a further track must be added here
    /// too.
    /// </summary>
    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [MilitaryUpgrade, LogisticsUpgrade];

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}

/// <summary>The settings of the military tracks.</summary>
public interface IMilitaryDataManager : IRemoteDataManager
{
    IMilitaryInfo GetMilitaryInfo();
}

/// <inheritdoc cref="IMilitaryDataManager"/>
public sealed class MilitaryDataManager : BaseRemoteDataManager<MilitarySettingsData>, IMilitaryDataManager
{
    public override string GetSaveFileName() => "Military.json";

    /// <summary>
    /// Relies on loaded settings that contain Info; IsValidate is false for those that don't.
    /// </summary>
    public IMilitaryInfo GetMilitaryInfo() => CurrentSettingsData.Info!;

    public override void CheckAndUpdatedSettingsData()
    {
        var military = CurrentSettingsData.Info!;
        // Runs first, since the military track's icon stands in below when no picture is found
        // under the military key.
        Pictures.SetIcons(military.GetAllUpgrades());
        military.Icon = Pictures.Find(SavedRecordKeys.Military) ?? military.MilitaryUpgrade.Icon;
    }
}

/// <summary>Checks the military tracks.</summary>
public sealed class MilitaryCheck : ContentCheck
{
    protected override string FileName => "JSON/Military.json";

    protected override void Check()
    {
        var military = Content.Read<MilitarySettingsData>(FileName).Info;
        RequireTrack(military?.MilitaryUpgrade, UpgradeKeys.Military, firstLevel: 1);
        RequireTrack(military?.LogisticsUpgrade, UpgradeKeys.MilitaryLogistics, firstLevel: 1);
    }
}
