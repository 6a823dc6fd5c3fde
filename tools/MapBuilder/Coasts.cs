using Geography;
using Geography.Files;
using NetTopologySuite.Algorithm;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>
/// Gives coasts small bays and round corners where their source has only straight lines, and takes away what would look like a scratch or a
/// splinter from near. Borders on land stay as they are.
/// </summary>
internal sealed class Coasts
{
    /// <summary>The width of the smallest stretch that gets a bay.</summary>
    private const double SmallestBay = 0.08 * MapGrid.StepsPerUnit;

    /// <summary>How far a bay reaches into the land or the sea at most, as a share of its width.</summary>
    private const double Depth = 0.15;

    private const double DeepestBay = 0.05 * MapGrid.StepsPerUnit;

    /// <summary>In steps of the grid, like all that follows without a unit.</summary>
    private const double ShallowestBay = 3;

    /// <summary>What stays free on both sides of the coast, as a multiple of the bay's depth.</summary>
    private const double Room = 2;

    private const int RoundsOfBays = 4;

    /// <summary>What less would be taken from a corner can't be seen.</summary>
    private const double SmallestCut = 6;

    /// <summary>Narrower inlets are filled.</summary>
    private const double NarrowInlet = 0.045 * MapGrid.StepsPerUnit;

    /// <summary>Narrower spits of land are cut off.</summary>
    private const double NarrowSpit = 0.02 * MapGrid.StepsPerUnit;

    /// <summary>The length of the shore around an inlet or a spit, as a multiple of the width where it begins.</summary>
    private const double LongShore = 3;

    /// <summary>Points on such a shore.</summary>
    private const int MostPoints = 150;

    /// <summary>The share of its shore that an island may lose in one piece.</summary>
    private const double LargestSpit = 0.25;

    private readonly Random _random = new(1);
    private readonly Borders _borders;
    private readonly EdgeIndex _edges = new();

    /// <summary>Points where several outlines meet.</summary>
    private readonly HashSet<long> _joints = [];

    private Coasts(Land land)
    {
        _borders = new Borders(land);
        var seen = new HashSet<long>();
        foreach (var ring in land.Provinces.Append(land.Plain).SelectMany(Borders.Rings))
        {
            for (var i = 1; i < ring.Length; i++)
            {
                _edges.Add(ring[i - 1], ring[i]);
                if (!seen.Add(Edge.Key(ring[i])))
                    _joints.Add(Edge.Key(ring[i]));
            }
        }
    }

    public static Land Refine(Land land)
    {
        var coasts = new Coasts(land);
        return land with
        {
            Provinces = [.. land.Provinces.Select(province => Projecting.Reshape(province, coasts.Refine))],
            Plain = Projecting.Reshape(land.Plain, coasts.Refine),
        };
    }

    private IEnumerable<Coordinate> Refine(Coordinate[] ring)
    {
        // From here on, land lies on the left of each coast.
        if (!Enumerable.Range(1, ring.Length - 1).Any(i => IsCoast(ring[i - 1], ring[i])))
            ring = [.. ring.Reverse()];

        var length = ring.Length - 1;
        var start = Math.Max(0, Array.FindIndex(ring, 0, length, point => _joints.Contains(Edge.Key(point))));
        var result = new List<Coordinate>();
        var coast = new List<Coordinate>();
        for (var walked = 0; walked < length; walked++)
        {
            var at = (start + walked) % length;
            var (from, to) = (ring[at], ring[at + 1]);
            if (!IsCoast(from, to))
            {
                result.Add(from);
                continue;
            }

            if (coast.Count == 0)
                coast.Add(from);
            coast.Add(to);
            if (walked + 1 < length && !_joints.Contains(Edge.Key(to)))
                continue;

            result.AddRange(Refine(coast));
            coast = [];
        }

        return result;
    }

    private bool IsCoast(Coordinate from, Coordinate to)
    {
        var edge = Edge.Between(from, to);
        return _borders.LeftOf(edge) != MapBorder.Water && _borders.RightOf(edge) == MapBorder.Water;
    }

    /// <param name="coast">From one joint to the next, or all around an island.</param>
    private List<Coordinate> Refine(List<Coordinate> coast)
    {
        coast = WithoutSlivers(coast);
        for (var round = 0; round < RoundsOfBays; round++)
            coast = WithBays(coast);

        coast = WithRoundCorners(coast);

        // The corner where the way around an island begins is still sharp.
        if (!_joints.Contains(Edge.Key(coast[0])))
            coast = [.. coast[(coast.Count / 2)..^1], .. coast[..(coast.Count / 2 + 1)]];
        return WithRoundCorners(coast);
    }

    /// <summary>Without narrow inlets and spits.</summary>
    private List<Coordinate> WithoutSlivers(List<Coordinate> coast)
    {
        var whole = 0.0;
        for (var i = 1; i < coast.Count; i++)
            whole += coast[i - 1].Distance(coast[i]);

        // The first and the last piece stay: where borders meet, the coast needs room for its line.
        var result = new List<Coordinate> { coast[0] };
        for (var i = 1; i < coast.Count; i++)
        {
            var begin = coast[i];
            result.Add(begin);
            var (shore, twiceArea, end) = (0.0, 0.0, i);
            for (var j = i + 1; j < Math.Min(coast.Count - 1, i + MostPoints); j++)
            {
                var (last, next) = (coast[j - 1], coast[j]);
                shore += last.Distance(next);
                twiceArea += (last.X - begin.X) * (next.Y - begin.Y) - (next.X - begin.X) * (last.Y - begin.Y);

                // The area of water is below 0.
                var isSpit = twiceArea > 0;
                var narrow = isSpit ? NarrowSpit : NarrowInlet;
                var mouth = begin.Distance(next);
                if (mouth < narrow && mouth * LongShore < shore && Math.Abs(twiceArea) / shore < narrow
                    && (!isSpit || shore < whole * LargestSpit))
                    end = j;
            }

            if (end > i && _edges.TryReplace(coast.GetRange(i, end - i + 1), [begin, coast[end]]))
                i = end - 1;
        }

        return result;
    }

    private List<Coordinate> WithBays(List<Coordinate> coast)
    {
        var result = new List<Coordinate> { coast[0] };
        for (var i = 1; i < coast.Count; i++)
        {
            var (from, to) = (coast[i - 1], coast[i]);
            if (from.Distance(to) >= SmallestBay && FindBay(from, to) is { } bay && _edges.TryReplace([from, to], [from, bay, to]))
                result.Add(bay);

            result.Add(to);
        }

        return result;
    }

    /// <returns>Its innermost point. Null if other coasts or borders are too near.</returns>
    private Coordinate? FindBay(Coordinate from, Coordinate to)
    {
        var length = from.Distance(to);
        var depth = Math.Min(Depth * length, DeepestBay) * (2 * _random.NextDouble() - 1);
        for (; Math.Abs(depth) >= ShallowestBay; depth /= 2)
        {
            if (_edges.IsFree([from, to], [from, At(Room * depth), to]) && _edges.IsFree([from, to], [from, At(-Room * depth), to]))
                return At(depth);
        }

        return null;

        Coordinate At(double depth) => Projecting.Round(new Coordinate(
            (from.X + to.X) / 2 + depth * (to.Y - from.Y) / length, (from.Y + to.Y) / 2 - depth * (to.X - from.X) / length));
    }

    private List<Coordinate> WithRoundCorners(List<Coordinate> coast)
    {
        var result = new List<Coordinate> { coast[0] };
        for (var i = 1; i < coast.Count - 1; i++)
        {
            var (before, corner, after) = (result[^1], coast[i], coast[i + 1]);
            var (first, last) = (Towards(before), Towards(after));
            if (DistanceComputer.PointToSegment(corner, first, last) >= SmallestCut
                && _edges.TryReplace([before, corner, after], [before, first, last, after]))
                result.AddRange([first, last]);
            else
                result.Add(corner);

            Coordinate Towards(Coordinate end) =>
                Projecting.Round(new Coordinate(corner.X + (end.X - corner.X) / 4, corner.Y + (end.Y - corner.Y) / 4));
        }

        result.Add(coast[^1]);
        return result;
    }
}
