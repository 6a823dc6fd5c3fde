using System.Numerics;
using Geography.Files;

namespace Geography.Queries;

/// <summary>
/// The sea in large pieces: blocks of cells, cut where land parts them. A way over the whole world is first found from
/// piece to piece, then cell by cell near that way only.
/// </summary>
internal readonly struct SeaAreas : IWaterWays
{
    private const int BlockSide = 4;

    private readonly int[] _areas;
    private readonly List<Vector2> _positions = [];
    private readonly List<int> _neighbours = [];
    private readonly List<int> _neighbourStarts = [0];

    public SeaAreas(SeaData sea)
    {
        _areas = new int[sea.Links.Length];
        Array.Fill(_areas, -1);
        var cells = new List<int>();
        var starts = new List<int>();
        for (var cell = 0; cell < _areas.Length; cell++)
        {
            if (sea.Links[cell] == 0 || _areas[cell] >= 0)
                continue;
            starts.Add(cells.Count);
            _positions.Add(Fill(sea, cell, _positions.Count, cells));
        }

        starts.Add(cells.Count);
        for (var area = 0; area < _positions.Count; area++)
        {
            var first = _neighbours.Count;
            for (var i = starts[area]; i < starts[area + 1]; i++)
            {
                for (int links = sea.Links[cells[i]]; links != 0; links &= links - 1)
                {
                    var next = _areas[cells[i] + SeaData.Steps[BitOperations.TrailingZeroCount(links)]];
                    if (next != area && _neighbours.IndexOf(next, first) < 0)
                        _neighbours.Add(next);
                }
            }

            _neighbourStarts.Add(_neighbours.Count);
        }
    }

    public int Count => _positions.Count;

    public int Of(int cell) => _areas[cell];

    public Vector2 PositionOf(int place) => _positions[place];

    public int Next(int place, Span<int> next)
    {
        var start = _neighbourStarts[place];
        var count = _neighbourStarts[place + 1] - start;
        for (var i = 0; i < count; i++)
            next[i] = _neighbours[start + i];
        return count;
    }

    /// <returns>The middle of the area.</returns>
    private Vector2 Fill(SeaData sea, int start, int area, List<int> cells)
    {
        var block = Block(start);
        var first = cells.Count;
        var sum = Vector2.Zero;
        _areas[start] = area;
        cells.Add(start);
        for (var i = first; i < cells.Count; i++)
        {
            sum += sea.Waypoint(cells[i]);
            for (int links = sea.Links[cells[i]]; links != 0; links &= links - 1)
            {
                var next = cells[i] + SeaData.Steps[BitOperations.TrailingZeroCount(links)];
                if (_areas[next] >= 0 || Block(next) != block)
                    continue;
                _areas[next] = area;
                cells.Add(next);
            }
        }

        return sum / (cells.Count - first);
    }

    private static (int, int) Block(int cell) => (cell % SeaData.Columns / BlockSide, cell / SeaData.Columns / BlockSide);
}
