using Game.Configuration;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <inheritdoc cref="IMilitaryDataManager"/>
public sealed class MilitaryDataManager : BaseRemoteDataManager<MilitarySettingsData>, IMilitaryDataManager
{
    public override string GetSaveFileName() => "Military.json";

    public IMilitaryInfo GetMilitaryInfo() => CurrentSettingsData.Info!;

    public override void CheckAndUpdatedSettingsData()
    {
        var military = CurrentSettingsData.Info!;
        Pictures.SetIcons(military.GetAllUpgrades());
        military.Icon = Pictures.Find(SavedRecordKeys.Military) ?? military.MilitaryUpgrade.Icon;
    }
}
