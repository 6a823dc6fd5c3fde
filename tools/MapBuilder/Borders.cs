using Geography;
using NetTopologySuite.Algorithm;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Knows for every edge of the land what lies on its left.</summary>
internal sealed class Borders
{
    private readonly Dictionary<Edge, int> _owners = [];

    public Borders(Land land)
    {
        for (var province = 0; province < land.Provinces.Length; province++)
            Add(land.Provinces[province], province);
        Add(land.Plain, MapBorder.PlainLand);
    }

    public int LeftOf(Edge edge) => _owners.GetValueOrDefault(edge, MapBorder.Water);

    public int RightOf(Edge edge) => LeftOf(edge.Reverse());

    /// <summary>An island has nothing but water around it.</summary>
    public bool IsIsland(Polygon polygon)
    {
        var shore = LandOnTheLeft(polygon.Shell, isHole: false);
        for (var i = 1; i < shore.Length; i++)
        {
            if (RightOf(Edge.Between(shore[i - 1], shore[i])) != MapBorder.Water)
                return false;
        }

        return true;
    }

    public static Coordinate[] LandOnTheLeft(LinearRing ring, bool isHole)
    {
        var points = ring.Coordinates;
        return Orientation.IsCCW(points) == isHole ? [.. points.Reverse()] : points;
    }

    private void Add(Geometry land, int owner)
    {
        foreach (var ring in Rings(land))
        {
            for (var i = 1; i < ring.Length; i++)
                _owners.Add(Edge.Between(ring[i - 1], ring[i]), owner);
        }
    }

    /// <summary>All rings with the land on their left: the largest polygon first, its holes after it.</summary>
    public static IEnumerable<Coordinate[]> Rings(Geometry land) =>
        from polygon in Polygons(land).OrderByDescending(polygon => polygon.Area)
        from ring in polygon.Holes.Select(hole => LandOnTheLeft(hole, isHole: true)).Prepend(LandOnTheLeft(polygon.Shell, isHole: false))
        select ring;

    public static IEnumerable<Polygon> Polygons(Geometry land) =>
        Enumerable.Range(0, land.NumGeometries).Select(land.GetGeometryN).OfType<Polygon>().Where(polygon => !polygon.IsEmpty);
}
