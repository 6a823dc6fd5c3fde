using System.Numerics;

namespace Geography.Tests;

public sealed class MapDetailTests
{
    public static TheoryData<int> Levels => [.. Enumerable.Range(0, World.Map.Details.Count)];

    [Theory]
    [MemberData(nameof(Levels))]
    public void Provinces_fill_their_country_without_gaps(int level)
    {
        var shapes = World.Map.Details[level];
        foreach (var country in World.Map.Countries)
        {
            var provinces = country.Provinces.Sum(province => Area(shapes, shapes.RingsOf(province)));

            var land = Area(shapes, shapes.RingsOf(country));
            Assert.True(land > 0, country.Name);
            Assert.Equal(land, provinces, land * 0.0001);
        }
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Each_border_is_drawn_once_and_knows_both_sides(int level)
    {
        var shapes = World.Map.Details[level];
        var edges = new HashSet<(Vector2, Vector2)>();
        foreach (ref readonly var border in shapes.Borders)
        {
            var points = shapes.PointsOf(border);
            for (var i = 1; i < points.Length; i++)
            {
                Assert.True(edges.Add((points[i - 1], points[i])));
                Assert.DoesNotContain((points[i], points[i - 1]), edges);
            }

            var (left, right) = (Country(border.Left), Country(border.Right));
            Assert.Equal(border.Kind, border.Left == MapBorder.Water || border.Right == MapBorder.Water
                ? BorderKind.Coast
                : left == right ? BorderKind.Province : BorderKind.Country);
        }

        static MapCountry? Country(int province) => province < 0 ? null : World.Map.Provinces[province].Country;
    }

    [Fact]
    public void The_coarsest_shapes_that_look_sharp_are_drawn()
    {
        var details = World.Map.Details;

        Assert.Equal(details[0], World.Map.DetailFor(0));
        Assert.Equal(details[0], World.Map.DetailFor(details[1].PixelSize * 0.99f));
        Assert.Equal(details[1], World.Map.DetailFor(details[1].PixelSize));
        Assert.Equal(details[^1], World.Map.DetailFor(10));
    }

    private static double Area(MapDetail shapes, ReadOnlySpan<MapRing> rings)
    {
        var area = 0.0;
        foreach (ref readonly var ring in rings)
        {
            var points = shapes.PointsOf(ring);
            for (var i = 2; i < points.Length; i++)
                area += TriangleArea(points[0], points[i - 1], points[i]);
        }

        return area;
    }

    /// <summary>Below 0 when the corners run clockwise.</summary>
    private static double TriangleArea(Vector2 a, Vector2 b, Vector2 c) =>
        (((double)b.X - a.X) * ((double)c.Y - a.Y) - ((double)c.X - a.X) * ((double)b.Y - a.Y)) / 2;
}
