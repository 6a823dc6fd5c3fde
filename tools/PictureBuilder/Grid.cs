namespace PictureBuilder;

/// <summary>The cells of a piece of land, row by row. Its left edge goes on at its right one.</summary>
/// <param name="IsEndless">Whether its upper edge goes on at its lower one too.</param>
internal sealed record Grid(int Width, int Height, bool IsEndless)
{
    public int PlaceOf(int column, int row) =>
        (IsEndless ? (row + Height) % Height : Math.Clamp(row, 0, Height - 1)) * Width + (column + Width) % Width;

    /// <summary>Blurs land or sea alone, as if the other weren't there.</summary>
    public float[] BlurWithin(float[] part, float[] values, int radius)
    {
        var sums = Blur([.. values.Zip(part, (value, share) => value * share)], radius);
        var shares = Blur(part, radius);
        return [.. sums.Zip(shares, (sum, share) => share > 0.001f ? sum / share : 0)];
    }

    /// <summary>The same land with twice as many cells along each side.</summary>
    public float[] Refine(float[] values)
    {
        var fine = new float[4 * values.Length];
        Parallel.For(0, fine.Length, i =>
        {
            var (x, y) = (i % (2 * Width), i / (2 * Width));
            var (left, right, top, bottom) = (x / 2, (x + 1) / 2, y / 2, (y + 1) / 2);
            fine[i] = (values[PlaceOf(left, top)] + values[PlaceOf(right, top)]
                + values[PlaceOf(left, bottom)] + values[PlaceOf(right, bottom)]) / 4;
        });
        return fine;
    }

    public float[] Blur(float[] values, int radius)
    {
        for (var round = 0; round < 4; round++)
        {
            var (before, after, isAcross) = (values, new float[values.Length], round % 2 == 0);
            Parallel.For(0, isAcross ? Height : Width, line =>
            {
                var sum = 0f;
                for (var i = -radius; i < radius; i++)
                    sum += before[At(i)];

                for (var i = 0; i < (isAcross ? Width : Height); i++)
                {
                    sum += before[At(i + radius)];
                    after[At(i)] = sum / (2 * radius + 1);
                    sum -= before[At(i - radius)];
                }

                int At(int i) => isAcross ? PlaceOf(i, line) : PlaceOf(line, i);
            });
            values = after;
        }

        return values;
    }
}
