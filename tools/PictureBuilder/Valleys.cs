using System.Numerics;
using Foundation.Numbers;

namespace PictureBuilder;

/// <summary>
/// Lets rivers shape land that goes on without an end: wide main valleys, small ones that branch off, and quiet plains between livelier
/// land. The map shows it from near, where nobody knows the real hills.
/// </summary>
internal static class Valleys
{
    private const int Side = 2048;
    private const int Quality = 60;

    /// <summary>How strong light and shadow are on a usual slope, and at most.</summary>
    private const float Usual = 36;
    private const float Strongest = 90;

    /// <summary>How much darker the ground of a valley is than the land around it.</summary>
    private const float Dark = 0.15f;

    /// <summary>Cells of <see cref="Drainage"/> whose water makes the smallest valley.</summary>
    private const int Spring = 10;

    /// <summary>Half the width of the smallest valley, and how much wider and deeper one is for each doubling of its water.</summary>
    private const float Narrowest = 4.5f;
    private const float Widening = 0.06f;
    private const float Deepening = 0.12f;

    /// <summary>How much wider than a valley the land is that leans towards it, and how much of the depth lies there.</summary>
    private const float Around = 3;
    private const float Leaning = 0.45f;

    /// <summary>How high the ridges are that the rain has left between the valleys. High ones would look like crumpled paper.</summary>
    private const float Ridges = 0.035f;

    public static void Paint(string folder)
    {
        var grid = new Grid(Side, Side, IsEndless: true);
        var heights = Shape(grid, Drainage.Find());
        var around = grid.Blur(heights, 6);
        var lights = new float[heights.Length];
        Parallel.For(0, lights.Length, i =>
        {
            var (x, y) = (i % Side, i / Side);
            lights[i] = heights[grid.PlaceOf(x + 1, y + 1)] - heights[grid.PlaceOf(x - 1, y - 1)] + Dark * (heights[i] - around[i]);
        });

        var usual = MathF.Sqrt(lights.Average(light => light * light));
        var shades = Array.ConvertAll(lights, light => (byte)(128 + Strongest * MathF.Tanh(Usual / Strongest * light / usual)));
        Strips.Write(shades, Side, folder, Quality);
    }

    private static float[] Shape(Grid grid, Drainage drainage)
    {
        var valleys = Carve(grid, drainage);
        var (land, wide) = (drainage.Heights, drainage.Grid.Blur(drainage.Heights, 40));
        var ridges = drainage.Grid.Refine([.. land.Zip(wide, (height, mean) => height - 0.8f * mean)]);
        Parallel.For(0, ridges.Length, i => ridges[i] *= LifeAt(new Vector2(i % Side, i / Side)));
        var heights = grid.Blur(ridges, 1);
        Parallel.For(0, heights.Length, i =>
        {
            var place = new Vector2(i % Side, i / Side);
            heights[i] = Ridges * heights[i] + 2 * Noise(place, 256, 21) + 1.5f * Noise(place, 64, 22) - valleys[i];
        });
        return heights;
    }

    /// <summary>Digs a valley for each river.</summary>
    /// <returns>How deep the land lies below its plains.</returns>
    private static float[] Carve(Grid grid, Drainage drainage)
    {
        var depths = new float[Side * Side];
        for (var cell = 0; cell < drainage.Water.Length; cell++)
        {
            if (drainage.Water[cell] < Spring)
                continue;

            var centre = drainage.WayFrom(cell) * (Side / Drainage.Side);
            centre += 6 * new Vector2(Noise(centre, 64, 41), Noise(centre, 64, 42));
            centre += 3 * new Vector2(Noise(centre, 32, 43), Noise(centre, 32, 44));
            var size = MathF.Log2(drainage.Water[cell] / (float)Spring);
            var width = Narrowest * (1 + Widening * size) * (1 + 0.25f * Noise(centre, 128, 31));
            var depth = LifeAt(centre) * Math.Min(size, 1 + Deepening * size);
            Dig(centre, width, depth, ground: 0.04f * size);
        }

        return depths;

        void Dig(Vector2 centre, float width, float depth, float ground)
        {
            var reach = (int)(width * Around) + 1;
            for (var y = (int)centre.Y - reach; y <= centre.Y + reach + 1; y++)
            {
                for (var x = (int)centre.X - reach; x <= centre.X + reach + 1; x++)
                {
                    var far = Vector2.Distance(new Vector2(x, y), centre) / width;
                    var slope = Math.Clamp((1 - far) / (1 - ground), 0, 1);
                    var leaning = Math.Clamp(1 - far / Around, 0, 1);
                    ref var own = ref depths[grid.PlaceOf(x + Side, y)];
                    own = Math.Max(own, depth * float.Lerp(slope, leaning * leaning * (3 - 2 * leaning), Leaning));
                }
            }
        }
    }

    /// <summary>How deep valleys are in a region: plains have hardly any.</summary>
    private static float LifeAt(Vector2 place)
    {
        place += 60 * new Vector2(Noise(place, 256, 1), Noise(place, 256, 2));
        return Math.Clamp(0.75f + 1.1f * Noise(place, 512, 10) + 0.3f * Noise(place, 256, 11), 0.2f, 1.3f);
    }

    private static float Noise(Vector2 place, int size, int seed) => SoftNoise.At(place, size, Side, seed);

    /// <summary>Where the water of each cell runs to, and how many cells' water meets in it.</summary>
    private sealed record Drainage(Grid Grid, float[] Heights, int[] Mouths, int[] Water)
    {
        public const int Side = 1024;

        /// <summary>How deep the rain of one cell cuts in a round, and how much of the land slides down.</summary>
        private const float Force = 0.2f;
        private const float Slide = 0.5f;

        /// <summary>How unevenly it cuts: on even ground, rivers would run straight beside each other.</summary>
        private const float Rocks = 7;

        /// <summary>Lets it rain on coarse land, where large rivers soon find their way, and then on fine land.</summary>
        public static Drainage Find()
        {
            var random = new Random(1);
            var grid = new Grid(Side / 2, Side / 2, IsEndless: true);
            var heights = new float[grid.Width * grid.Height];
            for (var i = 0; i < heights.Length; i++)
            {
                var place = new Vector2(i % grid.Width, i / grid.Width) * (Valleys.Side / grid.Width);
                heights[i] = 40 + 20 * Noise(place, 512, 5) + 15 * Noise(place, 256, 6) + 15 * Noise(place, 64, 7) + 8 * Noise(place, 32, 8)
                    + 4 * random.NextSingle();
            }

            var mouth = Array.IndexOf(heights, heights.Min());
            Rain(grid, heights, mouth, rounds: 40, rise: 4, random);
            heights = Array.ConvertAll(grid.Refine(heights), height => height + random.NextSingle());
            mouth = mouth / grid.Width * 2 * Side + mouth % grid.Width * 2;
            return Rain(new Grid(Side, Side, IsEndless: true), heights, mouth, rounds: 15, rise: 2, random);
        }

        /// <summary>The place of a river, without the corners of the grid.</summary>
        public Vector2 WayFrom(int cell)
        {
            const int steps = 6;
            var (place, sum) = (new Vector2(cell % Side, cell / Side), Vector2.Zero);
            for (var i = 0; i < steps; i++)
            {
                sum += place;
                var next = Mouths[cell];
                place += new Vector2(Step(next % Side - cell % Side), Step(next / Side - cell / Side));
                cell = next;
            }

            return sum / steps;

            // Over the edge, the land begins anew.
            static int Step(int way) => Math.Abs(way) > 1 ? -Math.Sign(way) : way;
        }

        /// <param name="mouth">The cell that all water runs to.</param>
        /// <param name="rise">How much the land rises in a round.</param>
        private static Drainage Rain(Grid grid, float[] heights, int mouth, int rounds, float rise, Random random)
        {
            var land = Array.ConvertAll(heights, _ => 1f);
            (land[mouth], heights[mouth]) = (0, 0);
            var rocks = grid.Blur(Array.ConvertAll(heights, _ => random.NextSingle() - 0.5f), 1);
            var forces = Array.ConvertAll(rocks, hard => Force * MathF.Exp(Rocks * hard));
            var (mouths, water) = (Array.Empty<int>(), Array.Empty<int>());
            for (var round = 0; round < rounds; round++)
            {
                for (var i = 0; i < heights.Length; i++)
                    heights[i] += land[i] * rise * (0.5f + random.NextSingle());

                (_, mouths, water) = Rivers.Rain(grid, heights, land, forces, heights.Length);
                var soft = grid.Blur(heights, 1);
                for (var i = 0; i < heights.Length; i++)
                    heights[i] += land[i] * Slide * (soft[i] - heights[i]);
            }

            // Its own water stays there.
            mouths[mouth] = mouth;
            return new Drainage(grid, heights, mouths, water);
        }
    }
}
