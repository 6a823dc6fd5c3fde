namespace PictureBuilder;

/// <summary>
/// Lets rain run down the mountains: it cuts valleys and leaves sharp ridges between them, which the source is too coarse to know.
/// </summary>
internal static class Rivers
{
    private const int Rounds = 12;

    /// <summary>How deep the rain of one cell cuts in a round.</summary>
    private const float Force = 0.25f;

    /// <summary>How much of the land slides down in a round. Without it, valleys would be as narrow as scratches.</summary>
    private const float Slide = 0.15f;

    /// <summary>
    /// How high chance makes hills on uneven land. On even slopes, all rivers would run straight beside each other, and the ridges between
    /// them would be straight edges.
    /// </summary>
    private const float Hills = 3;

    /// <summary>Cells whose rain cuts deeper when it comes together. Large rivers would dig canyons.</summary>
    private const int Largest = 400;

    /// <summary>How uneven land has to be for deep valleys. On plains they would look like scratches.</summary>
    private const float Uneven = 0.02f;

    /// <summary>Cells over which the land stays as high as it was.</summary>
    private const int Reach = 5;

    /// <param name="land">More than 0 for land.</param>
    public static void Carve(Grid grid, float[] heights, float[] land)
    {
        var shape = grid.BlurWithin(land, heights, Reach);
        var unevenness = grid.BlurWithin(land, [.. heights.Zip(shape, (height, mean) => Math.Abs(height - mean))], Reach);
        var forces = Array.ConvertAll(unevenness, uneven => Force * MathF.Pow(Math.Min(uneven / Uneven, 1), 2));
        AddHills(grid, heights, land, unevenness);
        shape = grid.BlurWithin(land, heights, Reach);
        for (var round = 0; round < Rounds; round++)
        {
            var (order, _, _) = Rain(grid, heights, land, forces, Largest);
            var soft = grid.BlurWithin(land, heights, 1);
            foreach (var cell in order)
                heights[cell] += Slide * (soft[cell] - heights[cell]);

            var carved = grid.BlurWithin(land, heights, Reach);
            foreach (var cell in order)
                heights[cell] = Math.Max(heights[cell] + shape[cell] - carved[cell], 0);
        }
    }

    /// <summary>Lets it rain once.</summary>
    /// <param name="forces">How deep the rain of each cell cuts.</param>
    /// <param name="largest">Cells whose rain cuts deeper when it comes together.</param>
    /// <returns>All land, each cell after the one that its water runs to; where that is, and how many cells' water meets in each.</returns>
    public static (List<int> Order, int[] Mouths, int[] Water) Rain(Grid grid, float[] heights, float[] land, float[] forces, int largest)
    {
        var (mouths, places, water) = (new int[heights.Length], new int[heights.Length], new int[heights.Length]);
        var order = FindWays(grid, heights, land, mouths);
        for (var i = 0; i < order.Count; i++)
            places[order[i]] = i + 1;

        Parallel.ForEach(order, cell => mouths[cell] = FindSteepest(grid, heights, places, cell, mouths[cell]));
        for (var i = order.Count - 1; i >= 0; i--)
            water[mouths[order[i]]] += ++water[order[i]];

        foreach (var cell in order)
        {
            var (height, below) = (heights[cell], heights[mouths[cell]]);
            var force = forces[cell] * MathF.Sqrt(Math.Min(water[cell], largest));
            if (height > below)
                heights[cell] = (height + force * below) / (1 + force);
        }

        return (order, mouths, water);
    }

    private static void AddHills(Grid grid, float[] heights, float[] land, float[] unevenness)
    {
        var random = new Random(1);
        var hills = new float[heights.Length];
        foreach (var (size, height) in ((int, int)[])[(1, 8), (3, 16), (8, 30)])
        {
            var some = grid.BlurWithin(land, Array.ConvertAll(heights, _ => random.NextSingle() - 0.5f), size);
            for (var cell = 0; cell < hills.Length; cell++)
                hills[cell] += height * some[cell];
        }

        for (var cell = 0; cell < heights.Length; cell++)
            heights[cell] = Math.Max(heights[cell] + Hills * unevenness[cell] * hills[cell], heights[cell] / 2);
    }

    /// <param name="places">Where each cell stands among those that the land was followed over, from 1 on; 0 for the sea.</param>
    /// <param name="mouth">The way out of a hollow, from which none leads down.</param>
    private static int FindSteepest(Grid grid, float[] heights, int[] places, int cell, int mouth)
    {
        var steepest = 0f;
        for (var beside = 0; beside < 9; beside++)
        {
            var other = grid.PlaceOf(cell % grid.Width + beside % 3 - 1, cell / grid.Width + beside / 3 - 1);
            var slope = (heights[cell] - heights[other]) / (beside % 2 == 0 ? 1.41421f : 1);
            if (places[other] < places[cell] && slope > steepest)
                (mouth, steepest) = (other, slope);
        }

        return mouth;
    }

    /// <summary>Follows the land up from the sea, always over the lowest cell that has been reached.</summary>
    /// <param name="mouths">Where the water of each cell runs to.</param>
    /// <returns>All land, each cell after the one that its water runs to.</returns>
    private static List<int> FindWays(Grid grid, float[] heights, float[] land, int[] mouths)
    {
        var order = new List<int>();
        var isReached = Array.ConvertAll(land, share => share == 0);
        var next = new PriorityQueue<int, float>();
        for (var cell = 0; cell < land.Length; cell++)
            if (land[cell] == 0)
                Climb(cell, 0);

        while (next.TryDequeue(out var cell, out var level))
        {
            order.Add(cell);
            Climb(cell, level);
        }

        return order;

        void Climb(int from, float level)
        {
            for (var beside = 0; beside < 9; beside++)
            {
                var cell = grid.PlaceOf(from % grid.Width + beside % 3 - 1, from / grid.Width + beside / 3 - 1);
                if (isReached[cell])
                    continue;

                (isReached[cell], mouths[cell]) = (true, from);
                next.Enqueue(cell, Math.Max(heights[cell], level));
            }
        }
    }
}
