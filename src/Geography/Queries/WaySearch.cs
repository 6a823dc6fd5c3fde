using System.Numerics;

namespace Geography.Queries;

/// <summary>Places on the water and where a ship can go from each; <see cref="WaySearch"/> finds ways through them.</summary>
internal interface IWaterWays
{
    Vector2 PositionOf(int place);

    /// <returns>How many places were written.</returns>
    int Next(int place, Span<int> next);
}

/// <summary>Finds the shortest way from place to place. It keeps its memory for the next search.</summary>
internal sealed class WaySearch(int places)
{
    public const int MostNeighbours = 24;

    private readonly float[] _distances = new float[places];
    private readonly int[] _before = new int[places];
    private readonly int[] _reached = new int[places];
    private readonly int[] _settled = new int[places];
    private readonly PriorityQueue<int, float> _open = new();
    private int _round;

    /// <param name="way">Gets all places of the way, both ends included.</param>
    /// <returns>False when there is none.</returns>
    public bool Find<TWays>(TWays ways, int from, int to, List<int> way)
        where TWays : struct, IWaterWays
    {
        // The way is read back from its end, so the search starts there.
        _round++;
        _open.Clear();
        Reach(to, 0, to);
        _open.Enqueue(to, 0);
        var goal = ways.PositionOf(from);

        Span<int> next = stackalloc int[MostNeighbours];
        while (_open.TryDequeue(out var place, out _) && place != from)
        {
            // A place waits in the queue once for each way to it; the first one out was the best.
            if (_settled[place] == _round)
                continue;
            _settled[place] = _round;
            var here = ways.PositionOf(place);
            foreach (var neighbour in next[..ways.Next(place, next)])
            {
                if (_settled[neighbour] == _round)
                    continue;
                var there = ways.PositionOf(neighbour);
                var distance = _distances[place] + Vector2.Distance(here, there);
                if (_reached[neighbour] == _round && _distances[neighbour] <= distance)
                    continue;
                Reach(neighbour, distance, place);
                _open.Enqueue(neighbour, distance + Remaining(there, goal));
            }
        }

        way.Clear();
        if (_reached[from] != _round)
            return false;

        for (var place = from; place != to; place = _before[place])
            way.Add(place);
        way.Add(to);
        return true;
    }

    private void Reach(int place, float distance, int before)
    {
        _reached[place] = _round;
        _distances[place] = distance;
        _before[place] = before;
    }

    /// <summary>The least way that is left on a grid of water.</summary>
    private static float Remaining(Vector2 here, Vector2 goal)
    {
        // Over the open ocean many ways are equally long. Slightly overrated, the rest of the way lets the search follow one instead of
        // all.
        const float impatience = 1.003f;
        const float diagonal = 0.41421356f;

        var way = Vector2.Abs(goal - here);
        return (MathF.Max(way.X, way.Y) + diagonal * MathF.Min(way.X, way.Y)) * impatience;
    }
}
