using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>The land of the game's world at one level of detail. Neighbours share the points of their border.</summary>
/// <param name="Provinces">In the order of their world index.</param>
/// <param name="Countries">The index of each province's country.</param>
/// <param name="Plain">All land that belongs to no country.</param>
internal sealed record Land(Geometry[] Provinces, int[] Countries, Geometry Plain, Geometry[] Lakes)
{
    public int CountryCount => Countries[^1] + 1;
}
