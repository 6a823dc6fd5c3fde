using System.Runtime.InteropServices;

namespace Foundation.Values;

/// <summary>Turns grids over.</summary>
public static class MatrixExtensions
{
    /// <summary>Mirrors the grid itself: each row runs the other way.</summary>
    public static void Reverse<T>(this T[,] grid)
    {
        var columns = grid.GetLength(1);
        for (var row = 0; row < grid.GetLength(0) && columns > 0; row++)
            MemoryMarshal.CreateSpan(ref grid[row, 0], columns).Reverse();
    }

    /// <summary>A new grid whose rows are the columns of this one.</summary>
    public static T[,] Transpose<T>(this T[,] grid)
    {
        var turned = new T[grid.GetLength(1), grid.GetLength(0)];
        for (var row = 0; row < grid.GetLength(0); row++)
        {
            for (var column = 0; column < grid.GetLength(1); column++)
                turned[column, row] = grid[row, column];
        }

        return turned;
    }
}
