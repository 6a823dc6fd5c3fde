using Game.Configuration;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;

namespace Game.Economy.Science;

/// <inheritdoc cref="IScienceDataManager"/>
public sealed class ScienceDataManager : BaseRemoteDataManager<ScienceSettingsData>, IScienceDataManager
{
    private IGamePictures _pictures = null!;

    public void Construct(IGamePictures pictures) => _pictures = pictures;

    public override string GetSaveFileName() => "Science.json";

    public IScienceInfo GetScienceInfo() => CurrentSettingsData.ScienceInfo!;

    public override void CheckAndUpdatedSettingsData()
    {
        var science = CurrentSettingsData.ScienceInfo!;
        _pictures.SetIcons(science.ScienceUpgrade);
        science.Icon = _pictures.Find(SavedRecordKeys.Science) ?? science.ScienceUpgrade.Icon;
    }
}
