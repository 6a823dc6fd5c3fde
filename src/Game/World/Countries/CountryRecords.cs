using Foundation.Numbers;
using Foundation.Services;
using Game.World.Players;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>
/// Looks up the saved records of countries. Whoever looks after a part of them, such as armies, asks here: the
/// <see cref="IWorldCountriesManager"/>, which answers the same questions, needs all these parts itself.
/// </summary>
public sealed partial class CountryRecords
{
    [Service] private IWorldDataManager _worldData;
    [Service] private IWorldPlayersManager _players;
    [Service] private WorldContinents _continents;

    public List<PlayerCountryData> GetAllWorldCountriesData() => [.. _worldData.GetCurrentWorldData()?.AllCountries ?? []];

    public PlayerCountryData? GetCountryData(string? countryKey) => _worldData.GetCurrentWorldData()?.GetCountry(countryKey);

    /// <inheritdoc cref="IWorldCountriesManager.GetAllPlayerCountriesData"/>
    public List<PlayerCountryData> GetAllPlayerCountriesData(string? playerKey)
    {
        var countries = new List<PlayerCountryData>();
        foreach (var countryKey in _players.GetPlayerData(playerKey)?.GetAllCountriesKeys() ?? [])
        {
            // The keys of a player still hold his home after he has lost it.
            if (GetCountryData(countryKey) is { } country && country.CurrentOwnerPlayerKey == playerKey)
                countries.Add(country);
        }

        return countries;
    }

    public long GetWorldPopulation() => _continents.WorldPopulation;

    /// <summary>Finds the countries that have to hear of a modifier.</summary>
    /// <remarks>
    /// A building only has an effect on its own country, and an empire has hundreds of armies and factories: so only that country is
    /// refreshed.
    /// </remarks>
    public IReadOnlyList<PlayerCountryData> GetCountriesOf(ITagsFloatModificator modificator, string ownerKey)
    {
        foreach (var tag in modificator.TagsSet)
            if (GetCountryData(tag) is { } only)
                return [only];

        return GetAllPlayerCountriesData(ownerKey);
    }
}
