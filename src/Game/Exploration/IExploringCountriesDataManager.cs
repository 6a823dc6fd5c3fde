using Game.Configuration;

namespace Game.Exploration;

/// <summary>The settings of exploration.</summary>
public interface IExploringCountriesDataManager : IRemoteDataManager
{
    IExploringCountriesSettingsData GetCurrentExploringCountriesSettingsData();
}
