using System.Numerics;

namespace Foundation.Numbers;

/// <summary>Soft chance for every place of a pattern that begins anew after some cells, without an edge there.</summary>
public static class SoftNoise
{
    /// <param name="place">In cells.</param>
    /// <param name="size">Cells from one hill to the next.</param>
    /// <param name="period">Cells after which the pattern begins anew.</param>
    /// <returns>From about -1 to 1.</returns>
    public static float At(Vector2 place, int size, int period, int seed)
    {
        var cell = place / size;
        var (column, row) = ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
        var (x, y) = (cell.X - column, cell.Y - row);
        return 1.5f * float.Lerp(
            float.Lerp(Slope(0, 0), Slope(1, 0), Soft(x)),
            float.Lerp(Slope(0, 1), Slope(1, 1), Soft(x)),
            Soft(y));

        static float Soft(float share) => share * share * share * (share * (share * 6 - 15) + 10);

        float Slope(int right, int down)
        {
            var count = period / size;
            var (across, along) = ((column + right + count) % count, (row + down + count) % count);
            var mixed = (uint)(across * 374761393 + along * 668265263 + seed * 1442695041);
            mixed = (mixed ^ mixed >> 13) * 1274126177;
            var (sine, cosine) = MathF.SinCos(((mixed ^ mixed >> 16) & 0xFFFF) / 65536f * MathF.Tau);
            return cosine * (x - right) + sine * (y - down);
        }
    }
}
