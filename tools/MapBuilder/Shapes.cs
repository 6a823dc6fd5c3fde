using Geography.Files;
using NetTopologySuite.Coverage;
using NetTopologySuite.Geometries;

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

        foreach (var province in land.Provinces)
            Add([province]);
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
        };

        void Add(IEnumerable<Geometry> shape)
        {
            foreach (var ring in shape.SelectMany(Borders.Rings))
            {
                ringArcs.AddRange(arcs.Of(ring));
                ringStarts.Add(ringArcs.Count);
            }

            shapeStarts.Add(ringStarts.Count - 1);
        }
    }

    public static Geometry[] Countries(Land land) =>
    [
        .. land.Provinces.Zip(land.Countries)
            .GroupBy(province => province.Second, province => province.First)
            .Select(country => CoverageUnion.Union([.. country])),
    ];
}
