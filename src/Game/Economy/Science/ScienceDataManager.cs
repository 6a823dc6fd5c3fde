using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Science;

public sealed class ScienceSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public ScienceInfo? ScienceInfo { get; set; }

    [JsonIgnore]
    public bool IsValidate => ScienceInfo?.ScienceUpgrade.HasSoundPrices() == true;
}

/// <summary>The science track of every country.</summary>
public interface IScienceInfo
{
    Picture? Icon { get; }
    UpgradeData ScienceUpgrade { get; }
}

/// <inheritdoc cref="IScienceInfo"/>
public sealed class ScienceInfo : IScienceInfo
{
    [JsonIgnore]
    public Picture? Icon { get; set; }

    public UpgradeData ScienceUpgrade { get; set; } = new();
}

public interface IScienceDataManager : IRemoteDataManager
{
    IScienceInfo GetScienceInfo();
}

/// <inheritdoc cref="IScienceDataManager"/>
public sealed class ScienceDataManager : BaseRemoteDataManager<ScienceSettingsData>, IScienceDataManager
{
    public override string GetSaveFileName() => "Science.json";

    public IScienceInfo GetScienceInfo() => CurrentSettingsData.ScienceInfo!;

    public override void CheckAndUpdatedSettingsData()
    {
        var science = CurrentSettingsData.ScienceInfo!;
        Pictures.SetIcons(science.ScienceUpgrade);
        science.Icon = Pictures.Find(SavedRecordKeys.Science) ?? science.ScienceUpgrade.Icon;
    }
}

public sealed class ScienceCheck : ContentCheck
{
    protected override string FileName => "JSON/Science.json";

    protected override void Check() =>
        RequireTrack(Content.Read<ScienceSettingsData>(FileName).ScienceInfo?.ScienceUpgrade, UpgradeKeys.Science, firstLevel: 0);
}
