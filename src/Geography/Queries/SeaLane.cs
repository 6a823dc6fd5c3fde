using System.Numerics;
using Geography.Files;

namespace Geography.Queries;

/// <summary>The cells of the sea in and beside the areas that a way leads through.</summary>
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

    public Vector2 PositionOf(int place) => _sea.Waypoint(place);

    public int Next(int place, Span<int> next)
    {
        var count = 0;
        for (int links = _sea.Links[place]; links != 0; links &= links - 1)
        {
            var neighbour = place + SeaData.Steps[BitOperations.TrailingZeroCount(links)];
            if (_lane[_areas.Of(neighbour)])
                next[count++] = neighbour;
        }

        return count;
    }
}
