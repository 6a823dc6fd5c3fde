using Geography.Files;
using NetTopologySuite.Coverage;
using NetTopologySuite.Geometries;
using NetTopologySuite.Triangulate.Polygon;

namespace MapBuilder;

/// <summary>Turns land into the shapes of the map file.</summary>
internal static class Shapes
{
    public static DetailData Build(Land land, ProvinceData[] provinces, double pixelSize)
    {
        var arcs = new Arcs(land, provinces);
        var ringArcs = new List<int>();
        var ringStarts = new List<int> { 0 };
        var shapeStarts = new List<int> { 0 };
        var triangles = new List<ushort>();
        var triangleStarts = new List<int> { 0 };

        foreach (var province in land.Provinces)
        {
            var corners = Add([province]);
            triangles.AddRange(Triangulate(province, corners));
            triangleStarts.Add(triangles.Count);
        }

        foreach (var country in Countries(land))
            Add([country]);
        Add([land.Plain]);
        Add(land.Lakes);

        return new DetailData
        {
            PixelSize = (float)pixelSize,
            Points = arcs.Points,
            Arcs = arcs.Data(),
            RingArcs = [.. ringArcs],
            RingStarts = [.. ringStarts],
            ShapeStarts = [.. shapeStarts],
            Triangles = new Lazy<TriangleData>(new TriangleData([.. triangles], [.. triangleStarts])),
        };

        // Returns the corners of the shape in the order in which the game will put them together.
        List<Coordinate> Add(IEnumerable<Geometry> shape)
        {
            var corners = new List<Coordinate>();
            foreach (var ring in shape.SelectMany(Borders.Rings))
            {
                foreach (var arc in arcs.Of(ring))
                {
                    ringArcs.Add(arc);
                    corners.AddRange(arcs.PointsOf(arc).SkipLast(1));
                }

                ringStarts.Add(ringArcs.Count);
            }

            shapeStarts.Add(ringStarts.Count - 1);
            return corners;
        }
    }

    public static Geometry[] Countries(Land land) =>
    [
        .. land.Provinces.Zip(land.Countries)
            .GroupBy(province => province.Second, province => province.First)
            .Select(country => CoverageUnion.Union([.. country])),
    ];

    private static IEnumerable<ushort> Triangulate(Geometry province, List<Coordinate> corners)
    {
        var places = new Dictionary<long, ushort>();
        for (var i = 0; i < corners.Count; i++)
            places[Edge.Key(corners[i])] = checked((ushort)i);

        var triangles = PolygonTriangulator.Triangulate(province);
        for (var i = 0; i < triangles.NumGeometries; i++)
        {
            var triangle = triangles.GetGeometryN(i).Coordinates;
            for (var corner = 0; corner < 3; corner++)
                yield return places[Edge.Key(triangle[corner])];
        }
    }
}
