using Game.Configuration;
using Game.World.Records;

namespace Game.Exploration;

/// <summary>The settings of exploration.</summary>
public interface IExploringCountriesDataManager : IRemoteDataManager
{
    IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData();

    /// <summary>The researchers of a country that has none yet.</summary>
    PlayerArmyUnitData GenerateDefaultPlayerResearchersData();
}
