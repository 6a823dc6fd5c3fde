using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace PictureBuilder;

/// <summary>
/// Lets rivers shape land that goes on without an end: valleys that branch, ridges between them and gentle plains. The map shows it from
/// near, where nobody knows the real hills.
/// </summary>
internal static class Valleys
{
    private const int Side = 1024;
    private const int Quality = 90;
    private const int Rounds = 60;

    /// <summary>How deep the rain of one cell cuts in a round.</summary>
    private const float Force = 0.25f;

    /// <summary>How much of the land slides down in a round.</summary>
    private const float Slide = 0.5f;

    /// <summary>Cells over which the land has the same height everywhere: wide slopes would be spots of light and shadow.</summary>
    private const int Reach = 60;
    private const float Evenness = 0.7f;

    /// <summary>How much darker the ground of a valley is than the ridges around it.</summary>
    private const float Depth = 0.3f;

    /// <summary>How strong light and shadow are on a usual slope, and at most.</summary>
    private const float Usual = 42;
    private const float Strongest = 120;

    public static void Paint(string file)
    {
        var grid = new Grid(Side, Side, IsEndless: true);
        var heights = Shape(grid);
        var (wide, around) = (grid.Blur(heights, Reach), grid.Blur(heights, 5));
        var lights = new float[heights.Length];
        Parallel.For(0, lights.Length, i =>
        {
            var (x, y) = (i % Side, i / Side);
            lights[i] = LevelAt(x + 1, y + 1) - LevelAt(x - 1, y - 1) + Depth * (heights[i] - around[i]);
        });

        var usual = MathF.Sqrt(lights.Average(light => light * light));
        var shades = Array.ConvertAll(lights, light => (byte)(128 + Strongest * MathF.Tanh(Usual / Strongest * light / usual)));
        using var picture = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Gray8, SKAlphaType.Opaque));
        Marshal.Copy(shades, 0, picture.GetPixels(), shades.Length);
        using var data = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        Leftovers.WriteIfChanged(file, data.ToArray());

        float LevelAt(int column, int row)
        {
            var place = grid.PlaceOf(column, row);
            return heights[place] - Evenness * wide[place];
        }
    }

    private static float[] Shape(Grid grid)
    {
        var (heights, rises, basins) = (new float[Side * Side], new float[Side * Side], new float[Side * Side]);
        Parallel.For(0, heights.Length, i =>
        {
            var place = new Vector2(i % Side, i / Side);
            var wound = place + 40 * new Vector2(Noise(place, 128, 1), Noise(place, 128, 2))
                + 12 * new Vector2(Noise(place, 32, 3), Noise(place, 32, 4));
            basins[i] = Noise(wound, 256, 5) + 0.5f * Noise(wound, 128, 6);
            heights[i] = 20 * MathF.Abs(basins[i]) + 18 * Noise(place, 32, 7) + 9 * Noise(place, 16, 8) + 6 * Noise(place, 8, 9) + 33;
            rises[i] = Math.Clamp(0.7f + 0.6f * Noise(place, 128, 10) + 0.3f * Noise(place, 64, 11), 0.35f, 1.1f);
        });

        // The largest rivers run between the basins. All others end in them.
        var land = new float[heights.Length];
        for (var i = 0; i < land.Length; i++)
        {
            var (x, y) = (i % Side, i / Side);
            var isRiver = basins[i] >= 0 && Math.Min(
                Math.Min(basins[grid.PlaceOf(x - 1, y)], basins[grid.PlaceOf(x + 1, y)]),
                Math.Min(basins[grid.PlaceOf(x, y - 1)], basins[grid.PlaceOf(x, y + 1)])) < 0;
            (land[i], heights[i]) = isRiver ? (0, 0) : (1, heights[i]);
        }

        var random = new Random(1);
        var forces = Array.ConvertAll(heights, _ => Force);
        for (var round = 0; round < Rounds; round++)
        {
            // Rises by chance keep rivers from running straight.
            for (var i = 0; i < heights.Length; i++)
                heights[i] += land[i] * rises[i] * (0.5f + random.NextSingle());

            Rivers.Rain(grid, heights, land, forces, heights.Length);
            var soft = grid.Blur(heights, 1);
            for (var i = 0; i < heights.Length; i++)
                heights[i] += land[i] * Slide * (soft[i] - heights[i]);
        }

        return heights;
    }

    /// <summary>Soft chance from about -1 to 1, without an edge where the land begins anew.</summary>
    private static float Noise(Vector2 place, int size, int seed)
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
            var count = Side / size;
            var (across, along) = ((column + right + count) % count, (row + down + count) % count);
            var mixed = (uint)(across * 374761393 + along * 668265263 + seed * 1442695041);
            mixed = (mixed ^ mixed >> 13) * 1274126177;
            var (sine, cosine) = MathF.SinCos(((mixed ^ mixed >> 16) & 0xFFFF) / 65536f * MathF.Tau);
            return cosine * (x - right) + sine * (y - down);
        }
    }
}
