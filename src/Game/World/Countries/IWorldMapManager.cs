using System.Numerics;
using Geography;

namespace Game.World.Countries;

/// <summary>Answers which countries an attack or a unit on the map can reach.</summary>
public interface IWorldMapManager
{
    WorldMap WorldMap { get; }

    /// <summary>In the fixed order of the map. The edge of the circle counts.</summary>
    /// <param name="ignoreCountriesKeys">Countries that are passed over, by their keys.</param>
    List<MapCountry> GetAllCountriesInRadius(Vector2 center, float radius, IReadOnlyCollection<string>? ignoreCountriesKeys = null);

    /// <summary>For each country within reach its first region that is.</summary>
    Dictionary<MapCountry, MapRegion> GetAllCountriesCitiesInRadius(Vector2 center, float radius, IReadOnlyCollection<string>? ignoreCountriesKeys = null);

    float GetDistanceBetweenMap2DPoins(Vector2 point1, Vector2 point2);

    List<MapRegion> GetAllTargetCountryRegionInRadius(Vector2 center, float radius, string targetCountryKey);

    List<MapRegion> GetAllTargetCountryRegions(string targetCountryKey);
}
