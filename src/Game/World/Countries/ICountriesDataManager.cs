using Game.Configuration;

namespace Game.World.Countries;

/// <summary>The catalogue of countries.</summary>
public interface ICountriesDataManager : IRemoteDataManager
{
    ICountrySettingsData? GetCountrySettingsDataByKey(string countryKey);

    /// <param name="countryName">As the map names the country.</param>
    ICountrySettingsData? GetCountrySettingsDataByName(string countryName);

    IReadOnlyList<ICountrySettingsData> GetAllCountriesSettingsData();
}
