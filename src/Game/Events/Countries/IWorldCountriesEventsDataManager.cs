using Game.Configuration;
using Game.World.Countries;

namespace Game.Events.Countries;

/// <summary>The requests that countries can make.</summary>
public interface IWorldCountriesEventsDataManager : IRemoteDataManager
{
    WorldCountriesEventsSettingsData GetCurrentSettingsData();

    IWorldCountryEventInfo? GetWorldCountryEventInfo(string key);

    /// <summary>The requests that fit a country with these tags.</summary>
    List<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfoByCountryTags(IReadOnlyCollection<string> countryTags);

    IReadOnlyList<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfo();

    /// <summary>The requests that only this country makes.</summary>
    List<IWorldCountryEventInfo> GenerateWorldCountriesEventsInfo(ICountrySettingsData countrySettings);
}
