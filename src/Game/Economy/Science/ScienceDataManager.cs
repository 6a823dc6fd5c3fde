using Game.Configuration;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;

namespace Game.Economy.Science;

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
