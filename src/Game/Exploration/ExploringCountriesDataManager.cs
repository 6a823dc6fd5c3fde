using Game.Configuration;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Game.Exploration;

/// <inheritdoc cref="IExploringCountriesDataManager"/>
public sealed class ExploringCountriesDataManager : BaseRemoteDataManager<ExploringCountriesSettingsData>, IExploringCountriesDataManager
{
    public override string GetSaveFileName() => "ExploringCountriesSettings.json";

    public IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData() => CurrentSettingsData;

    public PlayerArmyUnitData GenerateDefaultPlayerResearchersData() => new() { Key = CurrentSettingsData.CountResearchersUpgrade!.Key };

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}
