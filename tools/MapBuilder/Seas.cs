using System.Numerics;
using Geography;
using Geography.Files;
using Geography.Queries;

namespace MapBuilder;

/// <summary>Finds out where ships can sail and puts waypoints there, well away from the shores.</summary>
internal sealed class Seas
{
    /// <summary>Fine enough to find every strait that a ship would use, but for the few that the sources list.</summary>
    private const int SamplesPerCell = 5;

    /// <summary>In samples: so much water on all sides is open sea.</summary>
    private const int OpenDistance = 5;

    private const int Columns = SeaData.Columns;
    private const int Rows = SeaData.Rows;
    private static readonly MapRect Frame = MapProjection.Frame;

    private readonly LandIndex _land;
    private readonly Vector2?[] _waypoints = new Vector2?[Columns * Rows];
    private readonly bool[] _open = new bool[Columns * Rows];
    private readonly byte[] _links = new byte[Columns * Rows];

    private Seas(LandIndex land) => _land = land;

    public static SeaData Build(LandIndex land, IEnumerable<Vector2[]> straits)
    {
        var seas = new Seas(land);
        seas.PlaceWaypoints();
        var channels = straits.Select(seas.Dredge).ToArray();
        seas.Link();
        foreach (var channel in channels)
            seas.Open(channel);
        seas.KeepTheOcean();
        return seas.Data();
    }

    private void PlaceWaypoints()
    {
        var distances = DistancesToLand();
        var width = Columns * SamplesPerCell;
        for (var cell = 0; cell < _waypoints.Length; cell++)
        {
            var (column, row) = (cell % Columns, cell / Columns);
            var best = (Distance: 1, X: 0, Y: 0);
            var nearest = int.MaxValue;
            for (var y = row * SamplesPerCell; y < (row + 1) * SamplesPerCell; y++)
            {
                for (var x = column * SamplesPerCell; x < (column + 1) * SamplesPerCell; x++)
                {
                    var distance = distances[y * width + x];
                    nearest = Math.Min(nearest, distance);
                    if (distance > best.Distance)
                        best = (distance, x, y);
                }
            }

            _open[cell] = nearest >= OpenDistance;
            if (_open[cell])
                _waypoints[cell] = Position(column + 0.5f, row + 0.5f);
            else if (best.Distance > 1)
                _waypoints[cell] = Position((best.X + 0.5f) / SamplesPerCell, (best.Y + 0.5f) / SamplesPerCell);
        }
    }

    /// <summary>Distance of each sample to the nearest land, in samples, where a diagonal step counts as one.</summary>
    private int[] DistancesToLand()
    {
        var (width, height) = (Columns * SamplesPerCell, Rows * SamplesPerCell);
        var distances = new int[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var point = Position((x + 0.5f) / SamplesPerCell, (y + 0.5f) / SamplesPerCell);
                distances[y * width + x] = _land.OwnerAt(point) == MapBorder.Water ? int.MaxValue / 2 : 0;
            }
        });

        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                Near(x, y, (-1, 0), (-1, -1), (0, -1), (1, -1));
        }

        for (var y = height - 1; y >= 0; y--)
        {
            for (var x = width - 1; x >= 0; x--)
                Near(x, y, (1, 0), (1, 1), (0, 1), (-1, 1));
        }

        return distances;

        void Near(int x, int y, params ReadOnlySpan<(int X, int Y)> steps)
        {
            ref var distance = ref distances[y * width + x];
            foreach (var step in steps)
            {
                var (nextX, nextY) = (x + step.X, y + step.Y);
                if (nextX >= 0 && nextX < width && nextY >= 0 && nextY < height)
                    distance = Math.Min(distance, distances[nextY * width + nextX] + 1);
            }
        }
    }

    /// <summary>Moves the waypoints along a strait into its middle and returns the cells that it runs through.</summary>
    private List<int> Dredge(Vector2[] strait)
    {
        const int steps = 100;
        var cells = new List<int>();
        var points = new List<Vector2>();
        for (var i = 1; i < strait.Length; i++)
        {
            for (var step = 0; step <= steps; step++)
            {
                var point = Vector2.Lerp(strait[i - 1], strait[i], step / (float)steps);
                var cell = SeaData.CellAt(point);
                if (cells.Count == 0 || cells[^1] != cell)
                {
                    Settle();
                    cells.Add(cell);
                }

                points.Add(point);
            }
        }

        Settle();
        return cells;

        void Settle()
        {
            if (points.Count == 0)
                return;
            _waypoints[cells[^1]] = points[points.Count / 2];
            _open[cells[^1]] = false;
            points.Clear();
        }
    }

    private void Link() => Parallel.For(0, _links.Length, cell =>
    {
        if (_waypoints[cell] is not { } from)
            return;
        for (var direction = 0; direction < SeaData.Neighbours.Length; direction++)
        {
            if (SeaData.Neighbour(cell, direction) is >= 0 and var next && _waypoints[next] is { } to
                && (_open[cell] && _open[next] || (cell < next ? IsWater(from, to) : IsWater(to, from))))
                _links[cell] |= (byte)(1 << direction);
        }
    });

    private void Open(List<int> channel)
    {
        for (var i = 1; i < channel.Count; i++)
        {
            for (var direction = 0; direction < SeaData.Neighbours.Length; direction++)
            {
                if (SeaData.Neighbour(channel[i - 1], direction) != channel[i])
                    continue;
                _links[channel[i - 1]] |= (byte)(1 << direction);
                _links[channel[i]] |= (byte)(1 << ((direction + 4) % 8));
            }
        }
    }

    /// <summary>Removes lakes and inland seas, from which ships can't reach the ocean.</summary>
    private void KeepTheOcean()
    {
        var middleOfTheAtlantic = SeaData.CellAt(MapProjection.ToMap(-30, 0));
        var ocean = new HashSet<int> { middleOfTheAtlantic };
        var open = new Queue<int>(ocean);
        while (open.TryDequeue(out var cell))
        {
            for (var direction = 0; direction < SeaData.Neighbours.Length; direction++)
            {
                if ((_links[cell] & (1 << direction)) != 0 && ocean.Add(SeaData.Neighbour(cell, direction)))
                    open.Enqueue(SeaData.Neighbour(cell, direction));
            }
        }

        for (var cell = 0; cell < _links.Length; cell++)
        {
            if (!ocean.Contains(cell))
                _links[cell] = 0;
        }
    }

    private SeaData Data() => new(
        [.. _waypoints.Select((waypoint, cell) => _links[cell] == 0 ? (byte)0 : _open[cell] ? SeaData.Open : Sixteenths(waypoint!.Value))],
        _links);

    private bool IsWater(Vector2 from, Vector2 to)
    {
        const float step = 0.02f;
        var steps = (int)(Vector2.Distance(from, to) / step);
        for (var i = 0; i <= steps; i++)
        {
            if (_land.OwnerAt(Vector2.Lerp(from, to, i / (float)Math.Max(steps, 1))) != MapBorder.Water)
                return false;
        }

        return true;
    }

    private static Vector2 Position(float column, float row) =>
        new(Frame.Left + column / SeaData.CellsPerUnit, Frame.Bottom + row / SeaData.CellsPerUnit);

    private static byte Sixteenths(Vector2 waypoint)
    {
        var x = (waypoint.X - Frame.Left) * SeaData.CellsPerUnit % 1 * 16;
        var y = (waypoint.Y - Frame.Bottom) * SeaData.CellsPerUnit % 1 * 16;
        return (byte)Math.Min((int)x | (int)y << 4, SeaData.Open - 1);
    }
}
