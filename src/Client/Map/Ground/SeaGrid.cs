using Engine.Widgets;
using Geography;

namespace Client.Map.Ground;

/// <summary>The meridians and parallels in a tile: faint lines that only the sea has.</summary>
internal readonly ref struct SeaGrid
{
    /// <summary>More lines than a tile ever has.</summary>
    public const int Most = 32;

    private const int DegreesBetween = 15;

    // They go on in the sea beyond the edge of the map.
    private static readonly float[] Meridians = [.. Steps(360).Select(degrees => MapProjection.ToMap(degrees, 0).X)];
    private static readonly float[] Parallels = [.. Steps(75).Select(degrees => MapProjection.ToMap(0, degrees).Y)];
    private static readonly uint Line = Pixels.Of(Theme.Meridian);

    /// <summary>The pixels on which lines lie.</summary>
    private readonly ReadOnlySpan<byte> _columns;
    private readonly ReadOnlySpan<byte> _rows;
    private readonly byte _strength;

    /// <param name="strength">How clearly they are seen, from 0 to 255.</param>
    public SeaGrid(in Sheet sheet, int column, int row, byte strength, Span<byte> columns, Span<byte> rows)
    {
        _strength = strength;
        if (strength == 0)
            return;

        var corner = sheet.CornerOf(column, row);
        _columns = Find(Meridians, corner.X, sheet.Scale, columns);
        _rows = Find(Parallels, corner.Y, -sheet.Scale, rows);
    }

    /// <summary>Draws over a piece of one row of the sea.</summary>
    public void Draw(Span<uint> pixels, int column, int row)
    {
        foreach (var line in _columns)
        {
            if (line >= column && line < column + pixels.Length)
                Touch(ref pixels[line - column]);
        }

        if (!_rows.Contains((byte)row))
            return;

        foreach (ref var pixel in pixels)
            Touch(ref pixel);
    }

    private void Touch(ref uint pixel) => pixel = Pixels.Mix(pixel, Line, _strength);

    private static IEnumerable<int> Steps(int most) =>
        Enumerable.Range(-most / DegreesBetween, 2 * most / DegreesBetween + 1).Select(step => step * DegreesBetween);

    private static ReadOnlySpan<byte> Find(float[] lines, float corner, float scale, Span<byte> found)
    {
        var count = 0;
        foreach (var line in lines)
        {
            var pixel = (line - corner) * scale;
            if (pixel >= 0 && pixel < GroundTile.Side && count < found.Length)
                found[count++] = (byte)pixel;
        }

        return found[..count];
    }
}
