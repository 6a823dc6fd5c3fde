using Foundation.Services;
using Game.World.Records;
using Geography;

namespace Game.World.Countries;

/// <summary>Knows which countries lie on which continent, and how many people live there.</summary>
public sealed partial class WorldContinents
{
    private readonly Dictionary<string, long> _continentPopulationCache = [];

    [Service] private IWorldDataManager _worldData;
    [Service] private Lazy<WorldMap> _map;
    private Dictionary<string, List<PlayerCountryData>>? _countriesByContinentCache;
    private long? _worldPopulationCache;

    public IReadOnlyDictionary<string, List<PlayerCountryData>> Countries => _countriesByContinentCache ??= GroupCountries();

    public long WorldPopulation => _worldPopulationCache ??= PopulationOf(_worldData.GetCurrentWorldData()?.AllCountries);

    public long GetPopulation(string continentName)
    {
        if (!_continentPopulationCache.TryGetValue(continentName, out var population))
            _continentPopulationCache[continentName] = population = PopulationOf(Countries.GetValueOrDefault(continentName));

        return population;
    }

    // More people live in Asia than an int can count.
    private static long PopulationOf(List<PlayerCountryData>? countries) => countries?.Sum(country => (long)country.CurrentPopulation) ?? 0;

    private Dictionary<string, List<PlayerCountryData>> GroupCountries()
    {
        var continents = new Dictionary<string, List<PlayerCountryData>>();
        foreach (var country in _worldData.GetCurrentWorldData()?.AllCountries ?? [])
        {
            if (_map.Value.FindByKey(country.Key) is not { } onMap)
                continue;

            if (!continents.TryGetValue(onMap.Continent, out var countries))
                continents[onMap.Continent] = countries = [];

            countries.Add(country);
        }

        return continents;
    }
}
