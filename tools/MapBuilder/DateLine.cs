using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>The date line cuts the far east of Asia in two. Both pieces get a coast there, instead of a straight edge.</summary>
internal static class DateLine
{
    /// <summary>Islands in the south lie on it as well, but are too small to lose any land.</summary>
    private const double South = 60;
    private const double North = 75;

    /// <summary>Units between two points of the coasts.</summary>
    private const float Step = 0.04f;

    private static readonly Geometry Sea =
        Projecting.Factory.CreateMultiPolygon([Strait(MapProjection.Left, 1), Strait(MapProjection.Right, -1)]);

    public static Geometry Cut(Geometry land) => land.Intersects(Sea) ? Projecting.Round(land.Difference(Sea)) : land;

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
