using System.Numerics;

namespace Geography.Queries;

/// <summary>
/// Answers how much of a rectangle is whose land. Rows that run across the whole map know where each land on them begins, so that a few of
/// them tell as much as hundreds of points.
/// </summary>
internal sealed class LandRows
{
    private const int RowsPerUnit = 8;
    private const int Rows = MapProjection.Height * RowsPerUnit;

    /// <summary>Rows that are read for one rectangle.</summary>
    private const int Most = 8;

    private const short Water = -1;

    /// <summary>Row by row, the first one of each at the left edge of the map.</summary>
    private readonly Stretch[] _stretches;
    private readonly int[] _starts = new int[Rows + 1];
    private readonly MapCountry[] _countries;

    public LandRows(MapDetail shapes, MapCountry[] countries, MapProvince[] provinces)
    {
        _countries = countries;
        var crossings = new List<Crossing>();
        foreach (ref readonly var border in shapes.Borders)
            if (border.Kind != BorderKind.Province)
                Cross(shapes.PointsOf(border), CountryOf(border.Left), CountryOf(border.Right), crossings);

        foreach (ref readonly var lake in shapes.Lakes)
        {
            var shore = shapes.PointsOf(lake);
            Cross(shore, Crossing.Shore, Crossing.Shore, crossings);
            Cross([shore[^1], shore[0]], Crossing.Shore, Crossing.Shore, crossings);
        }

        crossings.Sort();
        var stretches = new List<Stretch>(crossings.Count + Rows);
        for (var (row, next) = (0, 0); row < Rows; row++)
        {
            _starts[row] = stretches.Count;
            stretches.Add(new Stretch(float.NegativeInfinity, Water));
            for (var (land, isLake) = (Water, false); next < crossings.Count && crossings[next].Row == row; next++)
            {
                var (_, x, beyond) = crossings[next];
                if (beyond == Crossing.Shore)
                    isLake = !isLake;
                else
                    land = beyond;

                stretches.Add(new Stretch(x, isLake ? Water : land));
            }
        }

        _starts[Rows] = stretches.Count;
        _stretches = [.. stretches];

        short CountryOf(int land) => land < 0 ? Water : (short)provinces[land].Country.Index;
    }

    public LandShares Below(in MapRect area, Func<MapCountry, bool> isOwn)
    {
        var count = Math.Clamp((int)(area.Height * RowsPerUnit), 1, Most);
        var (own, foreign) = (0f, 0f);
        for (var i = 0; i < count; i++)
        {
            var row = (int)MathF.Floor((area.Bottom + area.Height * (i + 0.5f) / count - MapProjection.Bottom) * RowsPerUnit);
            if (row is < 0 or >= Rows)
                continue;

            var stretches = _stretches.AsSpan(_starts[row].._starts[row + 1]);
            for (var place = FirstIn(stretches, area.Left); place < stretches.Length && stretches[place].Left < area.Right; place++)
            {
                if (stretches[place].Country is not (>= 0 and var country))
                    continue;

                var end = place + 1 < stretches.Length ? stretches[place + 1].Left : float.PositiveInfinity;
                var width = Math.Min(end, area.Right) - Math.Max(stretches[place].Left, area.Left);
                if (isOwn(_countries[country]))
                    own += width;
                else
                    foreign += width;
            }
        }

        var all = area.Width * count;
        return new LandShares(own / all, foreign / all);
    }

    /// <summary>Notes where a line crosses rows, and what lies on the right there.</summary>
    private static void Cross(ReadOnlySpan<Vector2> line, short left, short right, List<Crossing> crossings)
    {
        for (var i = 1; i < line.Length; i++)
        {
            var isUpwards = line[i - 1].Y < line[i].Y;
            var (low, high) = isUpwards ? (line[i - 1], line[i]) : (line[i], line[i - 1]);
            var first = (int)MathF.Ceiling((low.Y - MapProjection.Bottom) * RowsPerUnit - 0.5f);
            for (var row = Math.Max(first, 0); row < Rows; row++)
            {
                var y = MapProjection.Bottom + (row + 0.5f) / RowsPerUnit;
                if (y >= high.Y)
                    break;

                var x = low.X + (y - low.Y) / (high.Y - low.Y) * (high.X - low.X);
                crossings.Add(new Crossing(row, x, isUpwards ? right : left));
            }
        }
    }

    /// <returns>The last stretch that begins on the left of a place.</returns>
    private static int FirstIn(ReadOnlySpan<Stretch> stretches, float x)
    {
        var (first, end) = (0, stretches.Length);
        while (end - first > 1)
        {
            var middle = (first + end) / 2;
            if (stretches[middle].Left <= x)
                first = middle;
            else
                end = middle;
        }

        return first;
    }

    private readonly record struct Stretch(float Left, short Country);

    /// <param name="Beyond">The country on the right, <see cref="Water"/>, or the <see cref="Shore"/> of a lake.</param>
    private readonly record struct Crossing(int Row, float X, short Beyond) : IComparable<Crossing>
    {
        public const short Shore = -2;

        public int CompareTo(Crossing other) => Row != other.Row ? Row.CompareTo(other.Row) : X.CompareTo(other.X);
    }
}
