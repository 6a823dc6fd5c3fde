using System.Numerics;
using Geography;
using Geography.Files;
using Geography.Queries;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>
/// Finds out where rivers flow, and so how large they grow. Their source has only lines: some run up the river, and some end shortly before
/// the water that they flow into.
/// </summary>
internal sealed class Rivers
{
    /// <summary>In units. So far from its end, a line is led on to the next water.</summary>
    private const float LargestGap = 0.25f;

    /// <summary>Kilometres of rivers behind the first one that isn't small.</summary>
    private const double Small = 200;

    private const double SmallestBend = 0.1 * MapGrid.StepsPerUnit;

    private readonly Random _random = new(1);
    private readonly LandIndex _land;
    private readonly List<Vector2>[] _lines;
    private readonly Dictionary<Vector2, HashSet<Vector2>> _beside = [];

    /// <summary>For each point, the next one on the way to the sea.</summary>
    private readonly Dictionary<Vector2, Vector2> _ways = [];

    /// <summary>For each point, the kilometres of rivers behind it.</summary>
    private readonly Dictionary<Vector2, double> _behind = [];

    private Rivers(IEnumerable<Vector2[]> lines, LandIndex land)
    {
        _land = land;
        _lines = [.. lines.Select(line => line.ToList())];
        foreach (var line in _lines)
        {
            for (var i = 1; i < line.Count; i++)
                Join(line[i - 1], line[i]);
        }
    }

    public static MapRiver[] Build(IEnumerable<Vector2[]> lines, LandIndex land)
    {
        var rivers = new Rivers(lines, land);
        rivers.CloseGaps();
        rivers.Flow();
        return [.. rivers._lines.SelectMany(rivers.Pieces)];
    }

    private void CloseGaps()
    {
        var ends = _lines.Select(line => line[^1]).Where(IsEnd).ToHashSet();
        foreach (var line in _lines.Where(line => ends.Contains(line[^1])))
        {
            var end = line[^1];
            if (IsWater(end) || FindWater(end, Vector2.Normalize(end - line[^2])) is not { } water)
                continue;

            line.Add(water);
            Join(end, water);
        }

        Vector2? FindWater(Vector2 end, Vector2 way)
        {
            for (var gap = 0f; gap < LargestGap; gap += 0.02f)
            {
                if (IsWater(end + way * gap))
                    return end + way * gap;
            }

            var other = _lines.Where(line => line[^1] != end).SelectMany(line => line).MinBy(point => Vector2.DistanceSquared(point, end));
            return Vector2.Distance(other, end) < LargestGap ? other : null;
        }
    }

    /// <summary>Follows all rivers up from their mouths, then brings the water down.</summary>
    private void Flow()
    {
        var order = new List<Vector2>();
        Follow(_beside.Keys.Where(point => IsEnd(point) && IsWater(point)));

        // Some end in lakes or deserts.
        foreach (var line in _lines)
            Follow([line[^1]]);

        foreach (var point in Enumerable.Reverse(order))
        {
            if (_ways.TryGetValue(point, out var next))
                _behind[next] += _behind[point] + MapProjection.KilometresBetween(point, next);
        }

        void Follow(IEnumerable<Vector2> mouths)
        {
            var found = new PriorityQueue<(Vector2 Point, Vector2? Next), float>(mouths.Select(mouth => ((mouth, (Vector2?)null), 0f)));
            while (found.TryDequeue(out var way, out var length))
            {
                if (!_behind.TryAdd(way.Point, 0))
                    continue;

                order.Add(way.Point);
                if (way.Next is { } next)
                    _ways[way.Point] = next;

                foreach (var above in _beside[way.Point])
                    found.Enqueue((above, way.Point), length + Vector2.Distance(way.Point, above));
            }
        }
    }

    /// <summary>Cuts a line where the river grows.</summary>
    private IEnumerable<MapRiver> Pieces(List<Vector2> line)
    {
        for (var start = 0; start < line.Count - 1;)
        {
            var size = SizeBetween(line[start], line[start + 1]);
            var end = start + 1;
            while (end < line.Count - 1 && SizeBetween(line[end], line[end + 1]) == size)
                end++;

            yield return new MapRiver(size, WithBends(line[start..(end + 1)]));
            start = end;
        }
    }

    private int SizeBetween(Vector2 one, Vector2 other) => (int)Math.Max(Math.Log2(Math.Min(_behind[one], _behind[other]) / Small) + 1, 0);

    private Vector2[] WithBends(List<Vector2> line)
    {
        var points = line.Select(point => new Coordinate(MapGrid.ToGrid(point.X), MapGrid.ToGrid(point.Y)));
        var bends = Shores.Refine([.. points], SmallestBend, _random);
        return [line[0], .. bends.Select(point => Centers.ToMap(Projecting.Round(point))), line[^1]];
    }

    private bool IsEnd(Vector2 point) => _beside[point].Count == 1;

    private bool IsWater(Vector2 point) => _land.OwnerAt(point) == MapBorder.Water;

    private void Join(Vector2 one, Vector2 other)
    {
        BesideOf(one).Add(other);
        BesideOf(other).Add(one);
    }

    private HashSet<Vector2> BesideOf(Vector2 point)
    {
        if (!_beside.TryGetValue(point, out var beside))
            _beside[point] = beside = [];
        return beside;
    }
}
