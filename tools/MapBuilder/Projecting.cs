using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;
using NetTopologySuite.Geometries.Utilities;

namespace MapBuilder;

/// <summary>
/// Brings shapes from the globe to the map. Points land on the map's grid, counted in its steps: neighbours that share a
/// border in the sources share it afterwards, too.
/// </summary>
internal static class Projecting
{
    public static readonly GeometryFactory Factory = new();

    /// <summary>What the map shows.</summary>
    public static readonly Envelope Frame = new(
        MapGrid.ToGrid(MapProjection.Left),
        MapGrid.ToGrid(MapProjection.Right),
        MapGrid.ToGrid(MapProjection.Bottom),
        MapGrid.ToGrid(MapProjection.Top));

    public static Geometry ToGrid(Geometry world) => Mend(Move(world, place => ToGrid(place.X, place.Y)));

    /// <summary>Narrow spits of land may cross themselves once their points lie on the grid.</summary>
    public static Geometry Mend(Geometry land) => land.IsValid ? land : Round(GeometryFixer.Fix(land));

    public static Coordinate ToGrid(double longitude, double latitude)
    {
        // The shapes of the sources end shortly before the date line. Such points are moved onto it, so that there is no gap at the map's
        // edges.
        const double cut = 179.8999;
        var point = MapProjection.ToMap(Math.Abs(longitude) > cut ? Math.Sign(longitude) * 180 : longitude, latitude);
        return new Coordinate(MapGrid.ToGrid(point.X), MapGrid.ToGrid(point.Y));
    }

    public static Geometry Round(Geometry land) => Move(land, Round);

    public static Coordinate Round(Coordinate point) => new(Math.Round(point.X), Math.Round(point.Y));

    /// <param name="reshape">Changes the points of a ring, the first of which is also the last.</param>
    public static Geometry Reshape(Geometry land, Func<Coordinate[], IEnumerable<Coordinate>> reshape)
    {
        return Factory.CreateMultiPolygon(
        [
            .. from polygon in Borders.Polygons(land)
               let shell = Ring(polygon.Shell)
               where shell is not null
               select Factory.CreatePolygon(shell, [.. polygon.Holes.Select(Ring).OfType<LinearRing>()]),
        ]);

        // Some rocks are smaller than a step of the grid.
        LinearRing? Ring(LinearRing ring)
        {
            var points = new CoordinateList();
            foreach (var point in reshape(ring.Coordinates))
                points.Add(point, false);
            points.CloseRing();
            return points.Count < 4 || NetTopologySuite.Algorithm.Area.OfRing(points.ToCoordinateArray()) == 0
                ? null
                : Factory.CreateLinearRing(points.ToCoordinateArray());
        }
    }

    private static Geometry Move(Geometry land, Func<Coordinate, Coordinate> move) => Reshape(land, ring => ring.Select(move));
}
