using Game.Configuration;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <inheritdoc cref="IMilitaryDataManager"/>
public sealed class MilitaryDataManager : BaseRemoteDataManager<MilitarySettingsData>, IMilitaryDataManager
{
    private IGamePictures _pictures = null!;

    public void Construct(IGamePictures pictures) => _pictures = pictures;

    public override string GetSaveFileName() => "Military.json";

    public IMilitaryInfo GetMilitaryInfo() => CurrentSettingsData.Info!;

    public override void CheckAndUpdatedSettingsData()
    {
        var military = CurrentSettingsData.Info!;
        _pictures.SetIcons(military.GetAllUpgrades());
        military.Icon = _pictures.Find(SavedRecordKeys.Military) ?? military.MilitaryUpgrade.Icon;
    }
}
