using Game.Configuration;

namespace Game.Rewards.Managers;

/// <summary>The catalogue of country managers.</summary>
public interface ICountryManagersDataManager : IRemoteDataManager
{
    IReadOnlyList<CountryManagerConfig> GetAllManagersSettings();
}
