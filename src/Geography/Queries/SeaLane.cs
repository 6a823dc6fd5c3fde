using System.Numerics;
using Geography.Files;

namespace Geography.Queries;

/// <summary>
/// The sea in and beside the areas that a way leads through: cell by cell along the coasts, a whole area at a time in open
/// water.
/// </summary>
internal readonly struct SeaLane : IWaterWays
{
    private readonly SeaData _sea;
    private readonly SeaAreas _areas;
    private readonly bool[] _lane;

    public SeaLane(SeaData sea, SeaAreas areas, List<int> way)
    {
        _sea = sea;
        _areas = areas;
        _lane = new bool[areas.Count];
        Span<int> next = stackalloc int[WaySearch.MostNeighbours];
        foreach (var area in way)
        {
            _lane[area] = true;
            foreach (var neighbour in next[..areas.Next(area, next)])
                _lane[neighbour] = true;
        }
    }

    public Vector2 PositionOf(int place)
    {
        var area = _areas.Of(place);
        return _areas.IsOpen(area) ? _areas.PositionOf(area) : _sea.Waypoint(place);
    }

    public int Next(int place, Span<int> next)
    {
        if (!_areas.IsOpen(_areas.Of(place)))
            return Add(place, next, 0);

        // Around an open area lie the outer neighbours of its outer cells.
        const int last = SeaAreas.Side - 1;
        var count = 0;
        for (var i = 0; i < last; i++)
        {
            count = Add(place + i, next, count);
            count = Add(place + last + i * SeaData.Columns, next, count);
            count = Add(place + last * SeaData.Columns + last - i, next, count);
            count = Add(place + (last - i) * SeaData.Columns, next, count);
        }

        return count;
    }

    private int Add(int cell, Span<int> next, int count)
    {
        var own = _areas.Stand(cell);
        for (int links = _sea.Links[cell]; links != 0; links &= links - 1)
        {
            var neighbour = cell + SeaData.Steps[BitOperations.TrailingZeroCount(links)];
            if (!_lane[_areas.Of(neighbour)])
                continue;

            neighbour = _areas.Stand(neighbour);
            if (neighbour != own && !next[..count].Contains(neighbour))
                next[count++] = neighbour;
        }

        return count;
    }
}
