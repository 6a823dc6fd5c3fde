using System.Globalization;
using System.Numerics;
using System.Text;
using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>The picture of a country's outline, white on nothing, and places spread over its land.</summary>
internal sealed class Outline
{
    public const int PictureSize = 512;
    private const int PlaceCount = 50;

    /// <summary>Far territories would shrink the rest of the country: what they add must not blow up the frame more than so.</summary>
    private const double MostGrowth = 2.6;

    private const double SmallestPart = 0.01;

    /// <summary>
    /// A share of the main part's size. The picture of New Zealand must show both islands: what is so large beside the main part, and so
    /// near, always belongs to it.
    /// </summary>
    private const double LargePart = 0.5;

    /// <summary>Of the height and width of the frame.</summary>
    private const double NearPart = 0.1;

    private readonly Polygon[] _parts;
    private readonly Envelope _frame;

    public Outline(Geometry country, Polygon main)
    {
        _frame = main.EnvelopeInternal.Copy();
        var most = _frame.Area * MostGrowth;
        var parts = new List<Polygon> { main };
        var others = Borders.Polygons(country).Where(part => part != main && part.Area > main.Area * SmallestPart).ToList();
        while (others.MinBy(part => part.EnvelopeInternal.Distance(_frame)) is { } next)
        {
            others.Remove(next);
            if (_frame.ExpandedBy(next.EnvelopeInternal).Area > most && !IsOtherHalf(next))
                break;
            _frame.ExpandToInclude(next.EnvelopeInternal);
            parts.Add(next);
        }

        parts.AddRange(Borders.Polygons(country).Where(part => !parts.Contains(part) && _frame.Contains(part.EnvelopeInternal)));
        _parts = [.. parts];

        bool IsOtherHalf(Polygon part) =>
            part.Area > main.Area * LargePart && part.EnvelopeInternal.Distance(_frame) < NearPart * Math.Min(_frame.Width, _frame.Height);
    }

    public MapRect Frame
    {
        get
        {
            var low = MapGrid.ToMap((int)_frame.MinX, (int)_frame.MinY);
            var high = MapGrid.ToMap((int)_frame.MaxX, (int)_frame.MaxY);
            return new MapRect(low.X, low.Y, high.X, high.Y);
        }
    }

    public string Picture()
    {
        var scale = PictureSize / Math.Max(_frame.Width, _frame.Height);
        var path = new StringBuilder();
        foreach (var ring in _parts.SelectMany(part => part.Holes.Prepend(part.Shell)))
        {
            var command = 'M';
            foreach (var point in ring.Coordinates.SkipLast(1))
            {
                path.Append(
                    CultureInfo.InvariantCulture, $"{command}{(point.X - _frame.MinX) * scale:0.#} {(_frame.MaxY - point.Y) * scale:0.#}");
                command = 'L';
            }

            path.Append('Z');
        }

        var (width, height) = (Math.Ceiling(_frame.Width * scale), Math.Ceiling(_frame.Height * scale));
        var shape = $"""<path fill="#fff" fill-rule="evenodd" d="{path}"/>""";
        return $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{shape}</svg>

            """;
    }

    /// <summary>
    /// Each new place is the one of many random points that is farthest from all others. The exact middle is avoided, since it means "no
    /// place".
    /// </summary>
    public Vector2[] Places()
    {
        const int tries = 60;
        var random = new Random(PlaceCount);
        var total = _parts.Sum(part => part.Area);
        var shapes = _parts.Select(part => NetTopologySuite.Geometries.Prepared.PreparedGeometryFactory.Prepare(part)).ToArray();
        var size = (float)Math.Max(_frame.Width, _frame.Height);
        var places = new List<Vector2>();
        while (places.Count < PlaceCount)
        {
            var best = (Distance: -1f, Place: default(Vector2));
            for (var i = 0; i < tries; i++)
            {
                var place = Draw();
                var distance = places.Count == 0 ? 0 : places.Min(other => Vector2.DistanceSquared(Scaled(other), Scaled(place)));
                if (distance > best.Distance)
                    best = (distance, place);
            }

            places.Add(best.Place);
        }

        return [.. places];

        Vector2 Scaled(Vector2 place) => place * new Vector2((float)_frame.Width, (float)_frame.Height) / size;

        Vector2 Draw()
        {
            while (true)
            {
                var place = new Vector2(random.NextSingle(), random.NextSingle());
                var point = new Coordinate(_frame.MinX + place.X * _frame.Width, _frame.MinY + place.Y * _frame.Height);
                if (Vector2.Distance(place, new Vector2(0.5f)) > 0.02f
                    && shapes.Any(shape => shape.Contains(Projecting.Factory.CreatePoint(point))))
                    return place;
            }
        }
    }
}
