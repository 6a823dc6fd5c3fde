using System.Numerics;
using Geography.Files;

namespace Geography;

/// <summary>
/// All shapes of the map at one level of detail, ready to be drawn. Neighbours share their border point by point, so
/// nothing gapes between them.
/// </summary>
public sealed class MapDetail
{
    private readonly Vector2[] _points;

    /// <summary>The shores of lakes follow after all borders.</summary>
    private readonly MapBorder[] _borders;

    private readonly int[] _borderStarts;
    private readonly MapRing[] _rings;
    private readonly int[] _shapeStarts;
    private readonly Lazy<Vector2[]> _countryPoints;
    private readonly Lazy<Vector2[]> _provincePoints;
    private readonly int _provinces;

    internal MapDetail(DetailData data, ProvinceData[] provinces)
    {
        PixelSize = data.PixelSize;
        _provinces = provinces.Length;
        _shapeStarts = data.ShapeStarts;

        var bounds = new MapRect[data.Arcs.Length];
        for (var i = 0; i < bounds.Length; i++)
            bounds[i] = MapRect.Around(data.Points.AsSpan(data.Arcs[i].Start, data.Arcs[i].Count));

        (_borders, _borderStarts) = BordersByKind(data, bounds, provinces);
        _rings = new MapRing[data.RingStarts.Length - 1];
        var (firstCountry, firstOther) = (_shapeStarts[_provinces], _shapeStarts[^3]);
        var end = PlaceRings(data, bounds, firstOther.._rings.Length, data.Points.Length);
        var countriesEnd = PlaceRings(data, bounds, firstCountry..firstOther, end);
        var provincesEnd = PlaceRings(data, bounds, ..firstCountry, countriesEnd);

        _points = new Vector2[end];
        data.Points.CopyTo(_points, 0);
        Trace(data.RingArcs.AsSpan(data.RingStarts[firstOther]..), _points.AsSpan(data.Points.Length));

        // Put together when first asked for: they would take most of the memory, and few levels of detail are ever asked for them.
        _countryPoints = Later(data, firstCountry..firstOther, countriesEnd - end);
        _provincePoints = Later(data, ..firstCountry, provincesEnd - countriesEnd);
    }

    /// <summary>Looks sharp while a pixel covers at least this many units.</summary>
    public float PixelSize { get; }

    /// <summary>The points of all borders, one after the other, then those of plain land and lakes.</summary>
    public ReadOnlySpan<Vector2> Points => _points;

    /// <summary>All lines between provinces, countries and water: coasts first, then country borders, then province borders.</summary>
    public ReadOnlySpan<MapBorder> Borders => _borders.AsSpan(0, _borderStarts[^1]);

    /// <summary>The outlines of all countries, then the land that belongs to none.</summary>
    public ReadOnlySpan<MapRing> Land => _rings.AsSpan(_shapeStarts[_provinces].._shapeStarts[^2]);

    /// <summary>They lie on top of the land: countries and provinces reach across them.</summary>
    public ReadOnlySpan<MapRing> Lakes => Shape(_shapeStarts.Length - 2);

    public ReadOnlySpan<MapBorder> BordersOf(BorderKind kind) => _borders.AsSpan(_borderStarts[(int)kind].._borderStarts[(int)kind + 1]);

    public ReadOnlySpan<Vector2> PointsOf(in MapRing ring) => PointsAt(ring.Start, ring.Count).Span;

    public ReadOnlySpan<Vector2> PointsOf(in MapBorder border) => _points.AsSpan(border.Start, border.Count);

    /// <summary>The outline of a whole country, the largest ring first.</summary>
    public ReadOnlySpan<MapRing> RingsOf(MapCountry country) => Shape(_provinces + country.Index);

    /// <summary>The outline of one province, the largest ring first.</summary>
    public ReadOnlySpan<MapRing> RingsOf(MapProvince province) => Shape(province.WorldIndex);

    /// <returns>About half the width of a round lake, and all of a long one. Many bays make a lake narrow.</returns>
    public float WidthOf(in MapRing lake)
    {
        var shore = PointsOf(lake);
        var (area, way, last) = (0f, 0f, shore[^1]);
        foreach (var point in shore)
        {
            area += (last.X * point.Y - point.X * last.Y) / 2;
            way += Vector2.Distance(last, point);
            last = point;
        }

        return 2 * MathF.Abs(area) / way;
    }

    internal ReadOnlyMemory<Vector2> Memory(in MapRing ring) => PointsAt(ring.Start, ring.Count);

    private ReadOnlySpan<MapRing> Shape(int index) => _rings.AsSpan(_shapeStarts[index].._shapeStarts[index + 1]);

    /// <summary>The outlines of countries, then those of provinces, follow after all other points.</summary>
    private ReadOnlyMemory<Vector2> PointsAt(int start, int count)
    {
        if (start < _points.Length)
            return _points.AsMemory(start, count);

        start -= _points.Length;
        var countries = _countryPoints.Value;
        return start < countries.Length
            ? countries.AsMemory(start, count)
            : _provincePoints.Value.AsMemory(start - countries.Length, count);
    }

    private Lazy<Vector2[]> Later(DetailData data, Range rings, int count)
    {
        // Copied, since the lambda would otherwise keep all data of the file in memory.
        var steps = data.RingArcs[data.RingStarts[rings.Start]..data.RingStarts[rings.End]];
        return new Lazy<Vector2[]>(() =>
        {
            var points = new Vector2[count];
            Trace(steps, points);
            return points;
        });
    }

    /// <returns>Where the points of the last ring end.</returns>
    private int PlaceRings(DetailData data, MapRect[] bounds, Range rings, int start)
    {
        var (first, count) = rings.GetOffsetAndLength(_rings.Length);
        for (var ring = first; ring < first + count; ring++)
        {
            var end = start;
            var around = MapRect.Empty;
            foreach (var step in data.RingArcs.AsSpan(data.RingStarts[ring]..data.RingStarts[ring + 1]))
            {
                // Each arc ends where the next one starts.
                var arc = step < 0 ? ~step : step;
                end += data.Arcs[arc].Count - 1;
                around = around.Union(bounds[arc]);
            }

            _rings[ring] = new MapRing(start, end - start, around);
            start = end;
        }

        return start;
    }

    /// <summary>Puts the points of rings together from the borders that they follow.</summary>
    private void Trace(ReadOnlySpan<int> steps, Span<Vector2> rings)
    {
        foreach (var step in steps)
        {
            var backwards = step < 0;
            var arc = _borders[backwards ? ~step : step];
            var points = rings[..(arc.Count - 1)];
            _points.AsSpan(backwards ? arc.Start + 1 : arc.Start, points.Length).CopyTo(points);
            if (backwards)
                points.Reverse();
            rings = rings[points.Length..];
        }
    }

    private static (MapBorder[] Borders, int[] Starts) BordersByKind(DetailData data, MapRect[] bounds, ProvinceData[] provinces)
    {
        var borders = new MapBorder[data.Arcs.Length];
        var starts = new int[Enum.GetValues<BorderKind>().Length + 1];
        var count = 0;
        foreach (var arc in data.Arcs)
        {
            var kind = KindOf(arc.Left, arc.Right, provinces);
            borders[count] = new MapBorder(arc.Start, arc.Count, kind, arc.Left, arc.Right, bounds[count]);
            count++;
            if (arc is not { Left: MapBorder.Water, Right: MapBorder.Water })
                starts[(int)kind + 1] = count;
        }

        for (var kind = 1; kind < starts.Length; kind++)
            starts[kind] = Math.Max(starts[kind], starts[kind - 1]);
        return (borders, starts);
    }

    internal static BorderKind KindOf(int left, int right, ProvinceData[] provinces)
    {
        if (left == MapBorder.Water || right == MapBorder.Water)
            return BorderKind.Coast;
        return left >= 0 && right >= 0 && provinces[left].Country == provinces[right].Country
            ? BorderKind.Province
            : BorderKind.Country;
    }
}
