using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Union;

namespace MapBuilder;

/// <summary>The date line cuts two countries in two, and both would end in a straight edge there.</summary>
internal static class DateLine
{
    /// <summary>Its islands lie on both sides. They come together, a little west of their true place.</summary>
    private const string Fiji = "FJI";

    private static readonly int WayOfFiji = MapGrid.ToGrid(2.4);

    /// <summary>Half the width of the cracks that the line leaves between its islands.</summary>
    private static readonly int Crack = MapGrid.ToGrid(0.05);

    /// <summary>The far east of Asia: both of its pieces get a coast.</summary>
    private const double South = 60;
    private const double North = 75;

    /// <summary>Units between two points of the coasts.</summary>
    private const float Step = 0.04f;

    private static readonly Geometry Sea =
        Projecting.Factory.CreateMultiPolygon([Strait(MapProjection.Left, 1), Strait(MapProjection.Right, -1)]);

    /// <param name="code">That of the country.</param>
    public static Geometry Mend(string code, Geometry land)
    {
        if (code != Fiji)
            return land.Intersects(Sea) ? Projecting.Round(land.Difference(Sea)) : land;

        var islands = Borders.Polygons(land).ToLookup(island => island.Coordinates.Any(IsCut), Gather);
        var whole = Projecting.Factory.CreateGeometryCollection([.. islands[true]]).Buffer(Crack).Buffer(-Crack);
        return Projecting.Round(UnaryUnionOp.Union([.. islands[false], whole]));
    }

    /// <inheritdoc cref="Mend(string, Geometry)"/>
    public static Coordinate Mend(string code, Coordinate place) => code == Fiji ? Gather(place) : place;

    private static Geometry Gather(Polygon island)
    {
        var points = new List<Coordinate>();
        var beyond = island.Coordinate.X < 0 ? -1 : 1;
        foreach (var point in island.Shell.Coordinates)
        {
            // The missing tip of an island that was cut there.
            if (points.Count > 0 && IsCut(point) && points[^1].X == Gather(point).X)
                points.Add(new Coordinate(points[^1].X + beyond * Math.Abs(point.Y - points[^1].Y) / 3, (point.Y + points[^1].Y) / 2));

            points.Add(Gather(point));
        }

        return Projecting.Factory.CreatePolygon([.. points]);
    }

    private static Coordinate Gather(Coordinate place) =>
        new(place.X + (place.X < 0 ? Projecting.Frame.Width : 0) - WayOfFiji, place.Y);

    private static bool IsCut(Coordinate place) => Math.Abs(place.X) == Projecting.Frame.MaxX;

    /// <param name="inland">The way from the end of the map into the land.</param>
    private static Polygon Strait(float end, int inland)
    {
        var (bottom, top) = (MapProjection.ToMap(0, South).Y, MapProjection.ToMap(0, North).Y);
        var points = new List<Coordinate> { Place(end - inland, top), Place(end - inland, bottom) };
        for (var y = bottom; y <= top; y += Step)
            points.Add(Place(end + inland * WidthAt(y * inland), y));

        return Projecting.Factory.CreatePolygon([.. points, points[0]]);
    }

    private static Coordinate Place(float x, float y) => new(MapGrid.ToGrid(x), MapGrid.ToGrid(y));

    /// <summary>Bays and capes, with smaller ones on them.</summary>
    private static float WidthAt(float y)
    {
        var width = 1.6f;
        for (var (size, turn) = (1f, 0.9f); size > 0.03f; (size, turn) = (size * 0.55f, turn * 2.13f))
            width += size * MathF.Sin(y * turn + 1.7f * MathF.Sin(y * turn * 0.37f + turn));

        return Math.Max(width, 0.1f);
    }
}
