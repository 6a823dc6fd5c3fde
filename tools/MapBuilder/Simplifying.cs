using Geography.Files;
using NetTopologySuite.Coverage;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Makes the land coarser without tearing neighbours apart.</summary>
internal static class Simplifying
{
    /// <summary>In units: round coasts look the same without many of their points.</summary>
    private const double CoastTolerance = 0.01;

    /// <param name="tolerance">How far a border may stray, in units.</param>
    /// <param name="smallestIsland">The side of the smallest square island that stays, in units.</param>
    public static Land Simplify(Land land, double tolerance, double smallestIsland)
    {
        var steps = tolerance * MapGrid.StepsPerUnit;
        var coastTolerance = Math.Max(tolerance, CoastTolerance);
        var simplifier = new CoverageSimplifier([.. land.Provinces, land.Plain])
        {
            // No more islands vanish than with the tolerance of borders.
            RemovableRingSizeFactor = Math.Pow(tolerance / coastTolerance, 2),
        };
        var shapes = simplifier.Simplify(steps, coastTolerance * MapGrid.StepsPerUnit);
        var simpler = land with
        {
            Provinces = shapes[..^1],
            Plain = shapes[^1],
            Lakes = CoverageSimplifier.Simplify(land.Lakes, steps),
        };
        return WithoutSpecks(simpler, Math.Pow(smallestIsland * MapGrid.StepsPerUnit, 2));
    }

    private static Land WithoutSpecks(Land land, double smallestArea)
    {
        if (smallestArea == 0)
            return land;

        // The largest island of each country is kept, so that small countries are visible at every level of detail.
        var largest = new double[land.CountryCount];
        for (var i = 0; i < land.Provinces.Length; i++)
            largest[land.Countries[i]] =
                Math.Max(largest[land.Countries[i]], Borders.Polygons(land.Provinces[i]).Max(polygon => polygon.Area));

        var borders = new Borders(land);
        return land with
        {
            Provinces = [.. land.Provinces.Select((province, i) => Without(province, largest[land.Countries[i]]))],
            Plain = Without(land.Plain, double.MaxValue),
            Lakes = [.. land.Lakes.Where(lake => lake.Area >= smallestArea)],
        };

        Geometry Without(Geometry province, double alwaysStays) => Projecting.Factory.CreateMultiPolygon(
        [
            .. Borders.Polygons(province)
                .Where(polygon => polygon.Area >= smallestArea || polygon.Area >= alwaysStays || !borders.IsIsland(polygon)),
        ]);
    }
}
