using System.Numerics;

namespace Geography.Files;

/// <summary>Where ships can sail: a grid of cells with one waypoint each, joined where no land lies between.</summary>
/// <param name="Waypoints">
/// Where the waypoint lies in its cell, in sixteenths, x in the low half. <see cref="Open"/> is the middle of open water.
/// </param>
/// <param name="Links">One bit for each neighbour that can be reached, in the order of <see cref="Neighbours"/>. 0 is no sea.</param>
internal sealed record SeaData(byte[] Waypoints, byte[] Links)
{
    public const int CellsPerUnit = 2;
    public const byte Open = 255;

    public const int Columns = MapProjection.Width * CellsPerUnit;
    public const int Rows = MapProjection.Height * CellsPerUnit;

    /// <summary>Clockwise from the north, so that the way back is four places on.</summary>
    public static readonly (int X, int Y)[] Neighbours = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

    /// <summary>How far each neighbour is away in the list of all cells.</summary>
    public static readonly int[] Steps = [.. Neighbours.Select(step => step.Y * Columns + step.X)];

    public static int CellAt(Vector2 point)
    {
        var column = Math.Clamp((int)((point.X - MapProjection.Left) * CellsPerUnit), 0, Columns - 1);
        var row = Math.Clamp((int)((point.Y - MapProjection.Bottom) * CellsPerUnit), 0, Rows - 1);
        return row * Columns + column;
    }

    /// <returns>Below 0 beyond the edge of the map.</returns>
    public static int Neighbour(int cell, int direction)
    {
        var (x, y) = Neighbours[direction];
        var (column, row) = (cell % Columns + x, cell / Columns + y);
        return column >= 0 && column < Columns && row >= 0 && row < Rows ? row * Columns + column : -1;
    }

    public Vector2 Waypoint(int cell)
    {
        var place = Waypoints[cell];
        var (x, y) = place == Open ? (0.5f, 0.5f) : (((place & 15) + 0.5f) / 16, ((place >> 4) + 0.5f) / 16);
        return new Vector2(
            MapProjection.Left + (cell % Columns + x) / CellsPerUnit,
            MapProjection.Bottom + (cell / Columns + y) / CellsPerUnit);
    }
}
