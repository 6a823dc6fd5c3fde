using System.Numerics;
using Geography.Files;

namespace Geography.Queries;

/// <summary>Finds the way of a ship between two points of the sea.</summary>
internal sealed class SeaRoutes(SeaData sea, Lazy<LandIndex> land)
{
    /// <summary>
    /// Units of the map. A ship takes one second for each step, so all steps of a route are equally long, and about so long.
    /// </summary>
    private const float StepLength = 2.5f;

    /// <summary>Units of the map between a shortened route and the coasts.</summary>
    private const float Berth = 0.15f;

    private readonly SeaApproach _approach = new(sea, land);
    private readonly Lazy<SeaAreas> _areas = new(() => new SeaAreas(sea));

    /// <summary>It takes 5 MB, so it goes with the garbage while no ship leaves.</summary>
    private WeakReference<WaySearch>? _idleSearch;

    public bool IsSea(Vector2 point) => _approach.Find(point) is not null;

    public List<Vector2>? Find(Vector2 from, Vector2 to)
    {
        if (_approach.Find(from) is not { } departure || _approach.Find(to) is not { } arrival)
            return null;

        var areas = _areas.Value;
        var way = new List<int>();
        // Two threads may ask at the same time; the second one gets a search of its own.
        var idle = Interlocked.Exchange(ref _idleSearch, null);
        var search = idle is not null && idle.TryGetTarget(out var last) ? last : new WaySearch(sea.Links.Length);
        if (!search.Find(areas, areas.Of(departure.Cell), areas.Of(arrival.Cell), way))
            return null;

        var lane = new SeaLane(sea, areas, way);
        if (!search.Find(lane, areas.Stand(departure.Cell), areas.Stand(arrival.Cell), way))
            return null;

        _idleSearch = new WeakReference<WaySearch>(search);

        var points = new List<Vector2>(departure.Points);
        foreach (var cell in way)
            points.Add(lane.PositionOf(cell));
        for (var i = arrival.Points.Count - 1; i >= 0; i--)
            points.Add(arrival.Points[i]);
        return Steps(Tighten(points), StepLength);
    }

    /// <summary>
    /// The route follows the cells of a grid; where the water is free, it may as well go straight. Pulled from one end
    /// only it would still bend in the open sea, not at the capes.
    /// </summary>
    private List<Vector2> Tighten(List<Vector2> points)
    {
        const int pulls = 4;
        for (var i = 0; i < pulls; i++)
        {
            points = Shorten(i == 0 ? points : Steps(points, StepLength));
            points.Reverse();
        }

        return points;
    }

    private List<Vector2> Shorten(List<Vector2> points)
    {
        var shorter = new List<Vector2> { points[0] };
        for (var i = 0; i < points.Count - 1;)
        {
            // Look twice as far as long as the water is free, then half as far beyond the last free point.
            var ahead = 1;
            var step = 1;
            for (; IsFreeAhead(i, ahead + step); step *= 2)
                ahead += step;
            for (step /= 2; step > 0; step /= 2)
                ahead += IsFreeAhead(i, ahead + step) ? step : 0;
            i += ahead;
            shorter.Add(points[i]);
        }

        return shorter;

        bool IsFreeAhead(int from, int ahead) => from + ahead < points.Count && IsFree(points[from], points[from + ahead]);
    }

    private bool IsFree(Vector2 from, Vector2 to)
    {
        const float step = 0.2f;
        const float openStep = 0.4f;
        var way = to - from;
        var length = way.Length();
        if (length < step)
            return true;

        way /= length;
        var aside = new Vector2(-way.Y, way.X) * Berth;
        for (var gone = step; gone < length; gone += step)
        {
            var point = from + way * gone;
            if (sea.Waypoints[SeaData.CellAt(point)] == SeaData.Open)
            {
                gone += openStep - step;
                continue;
            }

            if (land.Value.OwnerAt(point) != MapBorder.Water
                || land.Value.OwnerAt(point + aside) != MapBorder.Water
                || land.Value.OwnerAt(point - aside) != MapBorder.Water)
                return false;
        }

        return true;
    }

    private static List<Vector2> Steps(List<Vector2> points, float stepLength)
    {
        var whole = 0f;
        for (var i = 1; i < points.Count; i++)
            whole += Vector2.Distance(points[i - 1], points[i]);

        var count = Math.Max(1, (int)MathF.Round(whole / stepLength));
        var step = whole / count;
        var steps = new List<Vector2>(count + 1) { points[0] };
        var walked = 0f;
        for (var i = 1; i < points.Count; i++)
        {
            var stretch = Vector2.Distance(points[i - 1], points[i]);
            while (steps.Count < count && walked + stretch >= steps.Count * step)
                steps.Add(Vector2.Lerp(points[i - 1], points[i], (steps.Count * step - walked) / stretch));
            walked += stretch;
        }

        steps.Add(points[^1]);
        return steps;
    }
}
