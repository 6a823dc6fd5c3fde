using System.Numerics;
using Geography;
using SkiaSharp;

namespace PictureBuilder;

/// <summary>
/// Shades the ground of the map, on land and below the sea, as if the sun shone on it from the north-west. Plain ground has a middle grey.
/// </summary>
internal static class Mountains
{
    private const int CellsPerUnit = 12;
    private const int Width = MapProjection.Width * CellsPerUnit;
    private const int Height = MapProjection.Height * CellsPerUnit;
    private const int Quality = 90;

    /// <summary>Low hills would hardly be seen beside the Himalaya: heights count with this power.</summary>
    private const float Evenness = 0.6f;

    private const float Shade = 0.48f;
    private const float Light = 0.62f;

    /// <summary>The map has no left and right end.</summary>
    private static readonly Grid World = new(Width, Height, IsEndless: false);

    /// <param name="sources">The folder with the heights and the colours of the world.</param>
    public static void Paint(string sources, string folder)
    {
        var heights = Project(Path.Combine(sources, "heights.png"), colour => colour.Red / 255f);
        var colours = Path.Combine(sources, "colours.png");
        var water = Project(colours, colour => colour.Blue > colour.Red + 25 ? 1 : 0);
        var floor = Project(colours, colour => (0.3f * colour.Red + 0.59f * colour.Green + 0.11f * colour.Blue) / 255);

        var land = new float[Width * Height];
        var sea = new float[Width * Height];
        for (var i = 0; i < land.Length; i++)
        {
            land[i] = heights[i] > 0.0025f || water[i] < 0.35f ? 1 : 0;
            sea[i] = water[i] > 0.65f ? 1 : 0;
            heights[i] = MathF.Pow(heights[i], Evenness);
        }

        var (fine, soft) = ((float[])heights.Clone(), World.BlurWithin(land, heights, 3));
        var (deep, mean) = (World.BlurWithin(sea, floor, 2), World.BlurWithin(sea, floor, 22));
        Rivers.Carve(World, fine, land);
        var shades = new byte[Width * Height];
        Parallel.For(0, shades.Length, i =>
        {
            var shade = land[i] > 0 ? ShadeOfLand(i) : deep[i] > 0 && mean[i] > 0 ? Math.Clamp(5 * (deep[i] - mean[i]), -0.5f, 0.5f) : 0;
            shades[i] = (byte)Math.Clamp(128 + 100 * shade, 1, 255);
        });
        Strips.Write(shades, Width, folder, Quality);

        float ShadeOfLand(int i)
        {
            var slope = MathF.Tanh(7 * Slope(fine, land, i, 1) + 1.5f * Slope(soft, land, i, 4));
            return slope * (slope < 0 ? Shade : Light) + 0.3f * (heights[i] - 0.2f);
        }
    }

    /// <summary>How much the ground rises from the north-west. The coasts don't count, or all land would look like a plate.</summary>
    private static float Slope(float[] heights, float[] land, int place, int reach)
    {
        var (x, y) = (place % Width, place / Width);
        return At(x + reach, y) - At(x - reach, y) + At(x, y + reach) - At(x, y - reach);

        float At(int column, int row)
        {
            var other = World.PlaceOf(column, row);
            return land[other] > 0 ? heights[other] : heights[place];
        }
    }

    /// <summary>Reads a picture of the world, in degrees, into the cells of the map.</summary>
    private static float[] Project(string file, Func<SKColor, float> read)
    {
        using var picture = SKBitmap.Decode(file);
        var (width, height, values) = (picture.Width, picture.Height, Array.ConvertAll(picture.Pixels, colour => read(colour)));
        var cells = new float[Width * Height];
        Parallel.For(0, cells.Length, i =>
        {
            var place = new Vector2(i % Width + 0.5f, -(i / Width) - 0.5f) / CellsPerUnit;
            var (east, north) = MapProjection.ToWorld(new Vector2(MapProjection.Left, MapProjection.Top) + place);
            var (x, y) = ((east + 180) / 360 * width - 0.5, (90 - north) / 180 * height - 0.5);
            var (column, row) = ((int)Math.Floor(x), (int)Math.Floor(y));
            for (var j = -1; j < 3; j++)
                for (var k = -1; k < 3; k++)
                    cells[i] += Weight(y - row - j) * Weight(x - column - k)
                        * values[Math.Clamp(row + j, 0, height - 1) * width + (column + k + width) % width];
        });
        return cells;

        // A cubic spline: straight lines between the pixels would be seen as edges on every slope.
        static float Weight(double distance)
        {
            var way = (float)Math.Abs(distance);
            return way < 1 ? 2 / 3f - way * way + way * way * way / 2 : way < 2 ? (2 - way) * (2 - way) * (2 - way) / 6 : 0;
        }
    }
}
