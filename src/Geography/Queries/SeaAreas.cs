/*
 * Groups linked sea cells into numbered areas and joins these into a coarse graph, which SeaRoutes
 * searches before the finer one of SeaLane. The constructor first walks the blocks: one with all
 * links set becomes a single open area, any other is flooded into one area per connected piece. A
 * second pass then collects the neighbours of each area. An area's number is its index in the
 * lists of positions, open corners and neighbour starts, so these must stay in step.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Geography.Files;

namespace Geography.Queries;

/// <summary>
/// The sea in large pieces: blocks of cells, cut where land parts them. A way over the whole world is first found from
/// piece to piece, then cell by cell near that way only.
/// </summary>
internal readonly struct SeaAreas : IWaterWays
{
    public const int Side = 4;

    private const int BlockColumns = SeaData.Columns / Side;
    private const int BlockRows = SeaData.Rows / Side;

    /// <summary>
    /// The area of each cell, or -1 for cells that no area took.
    /// </summary>
    private readonly int[] _areas = new int[SeaData.Columns * SeaData.Rows];
    private readonly List<Vector2> _positions = new(BlockColumns * BlockRows);

    /// <summary>The first cell of each area without land nearby, below 0 for all others.</summary>
    private readonly List<int> _openCorners = new(BlockColumns * BlockRows);
    /// <summary>
    /// Neighbours of all areas in one list: those of area n lie from _neighbourStarts[n] up to
    /// _neighbourStarts[n + 1], hence the leading 0 there.
    /// </summary>
    private readonly List<int> _neighbours = new(BlockColumns * BlockRows * 8);
    private readonly List<int> _neighbourStarts = new(BlockColumns * BlockRows) { 0 };

    public SeaAreas(SeaData sea)
    {
        Array.Fill(_areas, -1);
        var cells = new List<int>(SeaData.Columns * SeaData.Rows);
        var starts = new List<int>(BlockColumns * BlockRows);
        for (var block = 0; block < BlockColumns * BlockRows; block++)
        {
            // The block's lowest cell index: block BlockColumns + 2 is in the second row of
            // blocks, so its corner is at row 4, column 8.
            var corner = block / BlockColumns * Side * SeaData.Columns + block % BlockColumns * Side;
            if (IsFarFromLand(sea, corner))
            {
                starts.Add(cells.Count);
                FillOpen(sea, corner, cells);
                continue;
            }

            for (var i = 0; i < Side * Side; i++)
            {
                var cell = corner + i / Side * SeaData.Columns + i % Side;
                // Cells without links get no area, and those that an earlier Fill reached already
                // have theirs.
                if (sea.Links[cell] == 0 || _areas[cell] >= 0)
                    continue;
                starts.Add(cells.Count);
                Fill(sea, cell, corner, cells);
            }
        }

        // Closes the range of the last area. Joining has to wait until here, as it looks up the
        // areas of cells in later blocks.
        starts.Add(cells.Count);
        for (var area = 0; area < _positions.Count; area++)
        {
            JoinNeighbours(sea, area, CollectionsMarshal.AsSpan(cells)[starts[area]..starts[area + 1]]);
            _neighbourStarts.Add(_neighbours.Count);
        }
    }

    public int Count => _positions.Count;

    public int Of(int cell) => _areas[cell];

    /// <summary>In open water one cell stands for its whole area.</summary>
    public int Stand(int cell) => _openCorners[_areas[cell]] is >= 0 and var corner ? corner : cell;

    public bool IsOpen(int area) => _openCorners[area] >= 0;

    public Vector2 PositionOf(int place) => _positions[place];

    /// <summary>
    /// The span must have room for all neighbours of the place, or the copy throws.
    /// </summary>
    public int Next(int place, Span<int> next)
    {
        var neighbours = CollectionsMarshal.AsSpan(_neighbours)[_neighbourStarts[place].._neighbourStarts[place + 1]];
        neighbours.CopyTo(next);
        return neighbours.Length;
    }

    /// <summary>Most of the sea is far from land: all cells of a block lead everywhere.</summary>
    private static bool IsFarFromLand(SeaData sea, int corner)
    {
        for (var row = 0; row < Side; row++)
        {
            if (sea.Links.AsSpan(corner + row * SeaData.Columns, Side).ContainsAnyExcept(byte.MaxValue))
                return false;
        }

        return true;
    }

    private void FillOpen(SeaData sea, int corner, List<int> cells)
    {
        // All 16 cells get the area, but only the 12 outer ones are listed for JoinNeighbours.
        for (var i = 0; i < Side * Side; i++)
        {
            var cell = corner + i / Side * SeaData.Columns + i % Side;
            _areas[cell] = _positions.Count;

            // Only the outer cells have neighbours in other blocks.
            if (i / Side is 0 or Side - 1 || i % Side is 0 or Side - 1)
                cells.Add(cell);
        }

        _openCorners.Add(corner);
        // Halfway between the waypoints of two opposite corner cells, three rows and three columns
        // apart.
        _positions.Add((sea.Waypoint(corner) + sea.Waypoint(corner + (Side - 1) * (SeaData.Columns + 1))) / 2);
    }

    private void Fill(SeaData sea, int start, int corner, List<int> cells)
    {
        var steps = SeaData.Steps;
        var first = cells.Count;
        var sum = Vector2.Zero;
        _areas[start] = _positions.Count;
        cells.Add(start);
        // The list doubles as the queue: cells added in the loop are visited by it later. Cells
        // are marked when added, so none enters twice.
        for (var i = first; i < cells.Count; i++)
        {
            sum += sea.Waypoint(cells[i]);
            // Each turn clears the lowest set bit: links of 0b0110 yield bits 1 and 2, which pick
            // steps 1 and 2.
            for (int links = sea.Links[cells[i]]; links != 0; links &= links - 1)
            {
                var next = cells[i] + steps[BitOperations.TrailingZeroCount(links)];
                var (row, column) = Math.DivRem(next - corner, SeaData.Columns);
                // Keeps the flood inside the block. The cell left of the corner's row above gives
                // row 0 and column Columns - 1, which is refused as too far right; the first test
                // catches cells before the corner.
                if (next < corner || row >= Side || column >= Side || _areas[next] >= 0)
                    continue;
                _areas[next] = _positions.Count;
                cells.Add(next);
            }
        }

        _openCorners.Add(-1);
        _positions.Add(sum / (cells.Count - first));
    }

    private void JoinNeighbours(SeaData sea, int area, ReadOnlySpan<int> cells)
    {
        // Arrays and plain loops: this runs for every cell while the game starts.
        var (areas, links, steps) = (_areas, sea.Links, SeaData.Steps);
        Span<int> found = stackalloc int[WaySearch.MostNeighbours];
        var count = 0;
        // Neighbouring cells often lead to the same area, so remembering the last one saves most
        // searches through those found.
        var last = area;
        foreach (var cell in cells)
        {
            for (int open = links[cell]; open != 0; open &= open - 1)
            {
                var next = areas[cell + steps[BitOperations.TrailingZeroCount(open)]];
                if (next == area || next == last)
                    continue;

                last = next;
                var known = 0;
                while (known < count && found[known] != next)
                    known++;
                if (known == count)
                    found[count++] = next;
            }
        }

        _neighbours.AddRange(found[..count]);
    }
}
