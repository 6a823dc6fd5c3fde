using System.Numerics;
using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Cuts all borders into arcs with the same neighbours all along, and finds the arcs of a ring again.</summary>
internal sealed class Arcs
{
    private readonly List<Arc> _arcs = [];

    /// <summary>
    /// The first edge of each arc in both directions, with the arc's index. For the backward direction it is the complement.
    /// </summary>
    private readonly Dictionary<Edge, int> _firstEdges = [];

    public Arcs(Land land, ProvinceData[] provinces)
    {
        var borders = new Borders(land);
        var rings = land.Provinces.Append(land.Plain).SelectMany(Borders.Rings).ToArray();
        var corners = Corners(rings, borders);
        var taken = new HashSet<Edge>();

        foreach (var ring in rings)
            Cut(ring, corners, borders, taken);

        // Coasts come first, borders of provinces last.
        _arcs = [.. _arcs.OrderBy(arc => MapDetail.KindOf(arc.Left, arc.Right, provinces))];
        foreach (var ring in land.Lakes.SelectMany(Borders.Rings))
            _arcs.Add(new Arc(ring, MapBorder.Water, MapBorder.Water));

        for (var i = 0; i < _arcs.Count; i++)
        {
            var points = _arcs[i].Points;
            _firstEdges.Add(Edge.Between(points[0], points[1]), i);
            _firstEdges.Add(Edge.Between(points[^1], points[^2]), ~i);
        }
    }

    public Vector2[] Points => [.. _arcs.SelectMany(arc => arc.Points).Select(point => MapGrid.ToMap((int)point.X, (int)point.Y))];

    public ArcData[] Data()
    {
        var start = 0;
        var data = new List<ArcData>();
        foreach (var arc in _arcs)
        {
            data.Add(new ArcData(start, arc.Points.Length, arc.Left, arc.Right));
            start += arc.Points.Length;
        }

        return [.. data];
    }

    public IEnumerable<int> Of(Coordinate[] ring)
    {
        var length = ring.Length - 1;
        var start = 0;
        while (!_firstEdges.ContainsKey(Edge.Between(ring[start], ring[start + 1])))
            start++;

        for (var walked = 0; walked < length;)
        {
            var at = (start + walked) % length;
            var arc = _firstEdges[Edge.Between(ring[at], ring[at + 1])];
            yield return arc;
            walked += _arcs[arc < 0 ? ~arc : arc].Points.Length - 1;
        }
    }

    /// <summary>Points where the neighbours change, or where a border touches another.</summary>
    private static HashSet<long> Corners(Coordinate[][] rings, Borders borders)
    {
        var seen = new Dictionary<long, (int Left, int Right)>();
        var visits = new Dictionary<(long Point, int Owner), int>();
        var corners = new HashSet<long>();
        foreach (var ring in rings)
        {
            var last = Edge.Between(ring[^2], ring[^1]);
            for (var i = 1; i < ring.Length; i++)
            {
                var next = Edge.Between(ring[i - 1], ring[i]);
                var owner = borders.LeftOf(next);
                if (borders.RightOf(last) != borders.RightOf(next))
                    corners.Add(next.From);

                // An outline that passes a point twice touches itself there.
                var visit = (next.From, owner);
                if (!visits.TryAdd(visit, 1))
                    corners.Add(next.From);

                // Two countries that meet only in a point have water between them.
                var sides = (Math.Min(owner, borders.RightOf(next)), Math.Max(owner, borders.RightOf(next)));
                if (!seen.TryAdd(next.From, sides) && seen[next.From] != sides)
                    corners.Add(next.From);
                last = next;
            }
        }

        return corners;
    }

    private void Cut(Coordinate[] ring, HashSet<long> corners, Borders borders, HashSet<Edge> taken)
    {
        var length = ring.Length - 1;
        var start = Math.Max(0, Array.FindIndex(ring, 0, length, point => corners.Contains(Edge.Key(point))));
        var points = new List<Coordinate> { ring[start] };
        for (var walked = 0; walked < length; walked++)
        {
            var at = (start + walked) % length;
            points.Add(ring[at + 1]);
            if (walked + 1 < length && !corners.Contains(Edge.Key(ring[at + 1])))
                continue;

            // Skipped if the neighbour on the other side has added this border already.
            var first = Edge.Between(points[0], points[1]);
            if (!taken.Contains(first.Reverse()))
            {
                for (var i = 1; i < points.Count; i++)
                    taken.Add(Edge.Between(points[i - 1], points[i]));
                _arcs.Add(new Arc([.. points], borders.LeftOf(first), borders.RightOf(first)));
            }

            points = [ring[at + 1]];
        }
    }

    private sealed record Arc(Coordinate[] Points, int Left, int Right);
}
