using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Exploration;

/// <inheritdoc cref="IExploringCountriesDataManager"/>
public sealed class ExploringCountriesDataManager : BaseRemoteDataManager<ExploringCountriesSettingsData>, IExploringCountriesDataManager
{
    private IGamePictures _pictures = null!;

    public void Construct(IGamePictures pictures) => _pictures = pictures;

    public override string GetSaveFileName() => "ExploringCountriesSettings.json";

    public IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => _pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}
