using System.Numerics;
using Geography;

namespace Game.World.Countries;

/// <inheritdoc cref="IWorldMapManager"/>
public sealed class WorldMapManager : IWorldMapManager
{
    private Lazy<WorldMap> _map = null!;

    public WorldMap WorldMap => _map.Value;

    public void Construct(Lazy<WorldMap> map) => _map = map;

    public List<MapCountry> GetAllCountriesInRadius(Vector2 center, float radius, IReadOnlyCollection<string>? ignoreCountriesKeys = null)
    {
        var countries = WorldMap.CountriesWithin(center, radius);
        countries.RemoveAll(country => ignoreCountriesKeys?.Contains(country.Key) == true);
        return countries;
    }

    public Dictionary<MapCountry, MapRegion> GetAllCountriesCitiesInRadius(
        Vector2 center, float radius, IReadOnlyCollection<string>? ignoreCountriesKeys = null) =>
        GetAllCountriesInRadius(center, radius, ignoreCountriesKeys)
            .ToDictionary(country => country, country => country.Regions.First(region => region.Reaches(center, radius)));

    public float GetDistanceBetweenMap2DPoins(Vector2 point1, Vector2 point2) => Vector2.Distance(point1, point2);

    public List<MapRegion> GetAllTargetCountryRegionInRadius(Vector2 center, float radius, string targetCountryKey) =>
        [.. GetAllTargetCountryRegions(targetCountryKey).Where(region => region.Reaches(center, radius))];

    public List<MapRegion> GetAllTargetCountryRegions(string targetCountryKey) => [.. WorldMap.FindByKey(targetCountryKey)?.Regions ?? []];
}
