using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Exploration;

/// <inheritdoc cref="IExploringCountriesDataManager"/>
public sealed class ExploringCountriesDataManager : BaseRemoteDataManager<ExploringCountriesSettingsData>, IExploringCountriesDataManager
{
    public override string GetSaveFileName() => "ExploringCountriesSettings.json";

    public IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}
