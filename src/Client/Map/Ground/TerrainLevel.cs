using Geography;

namespace Client.Map.Ground;

/// <summary>Shades of the ground, cell by cell: of the whole world, or of a pattern that goes on without an end.</summary>
internal sealed class TerrainLevel
{
    /// <summary>Room behind the last cell, for reading beyond the end.</summary>
    public const int Spare = 16;

    /// <summary>More cells than a tile shows, behind the end of a pattern.</summary>
    public const int Margin = 416;

    private readonly Func<int, byte[]> _strips;
    private readonly int _rowsOfStrip;
    private readonly int _rows;

    /// <param name="cells">Row by row from the top left, with <see cref="Spare"/>.</param>
    public TerrainLevel(byte[] cells, int width, int height)
        : this(_ => cells, height, width, height, height)
    {
    }

    /// <summary>A level that is too large to stay in memory.</summary>
    /// <param name="isEndless">Whether it begins anew after its last row. Its strips then have a <see cref="Margin"/>.</param>
    public TerrainLevel(GreyStrips strips, bool isEndless = false)
        : this(strips.Find, strips.Rows, strips.Width, strips.Height, strips.Height + (isEndless ? Margin : 0))
    {
    }

    private TerrainLevel(Func<int, byte[]> strips, int rowsOfStrip, int width, int rows, int height)
    {
        (_strips, _rowsOfStrip, _rows, Width, Height) = (strips, rowsOfStrip, rows, width, height);
        CellsPerUnit = width / (float)MapProjection.Width;
    }

    public int Width { get; }

    public int Height { get; }

    public float CellsPerUnit { get; }

    /// <param name="pattern">It begins anew after so many cells.</param>
    public static TerrainLevel WithoutEnd(ReadOnlySpan<byte> pattern, int period)
    {
        var width = period + Margin;
        var cells = new byte[width * period + Spare];
        for (var y = 0; y < period; y++)
        {
            var row = pattern.Slice(y * period, period);
            row.CopyTo(cells.AsSpan(y * width));
            row[..Margin].CopyTo(cells.AsSpan(y * width + period));
        }

        return new TerrainLevel(_ => cells, period, width, period, period + Margin);
    }

    /// <summary>A row, and all that follows after it in memory: at least <see cref="Spare"/>.</summary>
    public ReadOnlySpan<byte> RowAt(int row)
    {
        row = row < _rows ? row : row - _rows;
        return _strips(row / _rowsOfStrip).AsSpan(row % _rowsOfStrip * Width);
    }

    /// <param name="x">Units of the map from its left edge.</param>
    /// <param name="y">Units of the map from its upper edge.</param>
    public byte At(float x, float y) =>
        RowAt(Math.Clamp((int)(y * CellsPerUnit), 0, Height - 1))[Math.Clamp((int)(x * CellsPerUnit), 0, Width - 1)];

    public TerrainLevel Half()
    {
        var (width, height) = (Width / 2, Height / 2);
        var cells = new byte[width * height + Spare];
        Parallel.For(0, height, row => Halve(RowAt(row * 2), Width, cells.AsSpan(row * width, width)));
        return new TerrainLevel(cells, width, height);
    }

    /// <summary>Mixes four cells each of two rows.</summary>
    /// <param name="width">Cells from one row to the next.</param>
    public static void Halve(ReadOnlySpan<byte> rows, int width, Span<byte> half)
    {
        var lower = rows[width..];
        for (var x = 0; x < half.Length; x++)
            half[x] = (byte)((rows[2 * x] + rows[2 * x + 1] + lower[2 * x] + lower[2 * x + 1] + 2) / 4);
    }
}
