using System.Numerics;

namespace Geography;

/// <summary>
/// All shapes of the map at one level of detail, ready to be drawn. Neighbours share their border point by point, so
/// nothing gapes between them.
/// </summary>
public sealed class MapDetail
{
    internal MapDetail()
    {
    }

    /// <summary>Looks sharp while a pixel covers at least this many units.</summary>
    public float PixelSize { get; internal init; }

    /// <summary>The points of all rings and borders, one after the other.</summary>
    public ReadOnlyMemory<Vector2> Points { get; internal init; }

    /// <summary>The lines between provinces, countries and water. Those of one kind follow each other.</summary>
    public ReadOnlyMemory<MapBorder> Borders { get; internal init; }

    /// <summary>Land that belongs to no country of the game.</summary>
    public ReadOnlyMemory<MapRing> PlainLand { get; internal init; }

    internal MapRing[] CountryRings { get; init; } = [];

    internal int[] CountryStarts { get; init; } = [];

    internal MapRing[] ProvinceRings { get; init; } = [];

    internal int[] ProvinceStarts { get; init; } = [];

    internal ushort[] Triangles { get; init; } = [];

    internal int[] TriangleStarts { get; init; } = [];

    public ReadOnlySpan<Vector2> PointsOf(in MapRing ring) => Points.Span.Slice(ring.Start, ring.Count);

    public ReadOnlySpan<Vector2> PointsOf(in MapBorder border) => Points.Span.Slice(border.Start, border.Count);

    /// <summary>The outline of a whole country, largest ring first.</summary>
    public ReadOnlySpan<MapRing> RingsOf(MapCountry country) => Part(CountryRings, CountryStarts, country.Index);

    /// <summary>The outline of one province, largest ring first. Its rings lie next to each other in <see cref="Points"/>.</summary>
    public ReadOnlySpan<MapRing> RingsOf(MapProvince province) => Part(ProvinceRings, ProvinceStarts, province.WorldIndex);

    /// <summary>The corners that <see cref="TrianglesOf"/> counts from.</summary>
    public ReadOnlySpan<Vector2> CornersOf(MapProvince province)
    {
        var rings = RingsOf(province);
        return rings.IsEmpty ? [] : Points.Span[rings[0].Start..(rings[^1].Start + rings[^1].Count)];
    }

    /// <summary>Three places in <see cref="CornersOf"/> for each triangle that fills the province.</summary>
    public ReadOnlySpan<ushort> TrianglesOf(MapProvince province) => Part(Triangles, TriangleStarts, province.WorldIndex);

    private static ReadOnlySpan<T> Part<T>(T[] all, int[] starts, int index) => all.AsSpan(starts[index]..starts[index + 1]);
}
