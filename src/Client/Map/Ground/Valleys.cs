namespace Client.Map.Ground;

/// <summary>Small valleys as rivers shape them, for plains and low hills from near: a pattern that goes on without an end.</summary>
internal static class Valleys
{
    /// <summary>Cells after which the pattern begins anew.</summary>
    public const int Period = 2048;
    public const int CellsPerUnit = 64;

    /// <summary>Units of the screen for each one of the map between which they appear.</summary>
    public const float Begin = 45;
    public const float AreClear = 82;

    /// <summary>Pixels of a unit of the map below which the pattern would be too fine: half as many cells are enough.</summary>
    public const float AreFine = 45;

    /// <summary>How much light and shadow they have.</summary>
    public const float Strength = 0.24f;

    /// <summary>The mark of plains that show nothing else. Mountains have the mark of flat land.</summary>
    public const byte Everywhere = Terrain.Flat + (1 << BitsOfMark);
    public const int BitsOfMark = 6;

    /// <summary>How uneven land is that has none of them, and how much less uneven it is where there is nothing else.</summary>
    private const float Mountains = 20;
    private const float Foothills = 4;

    /// <summary>Cells of the data along a side of which the unevenness is one.</summary>
    private const int Block = 4;

    private const string Folder = "valleys";

    /// <returns>The pattern, then one with half as many cells along a side.</returns>
    public static TerrainLevel[] Load()
    {
        var pattern = new GreyStrips(Folder, TerrainLevel.Margin);
        return [new TerrainLevel(pattern, isEndless: true), TerrainLevel.WithoutEnd(pattern.Half(), Period / 2)];
    }

    /// <summary>Finds where they belong: mountains are known well enough.</summary>
    /// <returns>Marks from <see cref="Terrain.Flat"/> up to <see cref="Everywhere"/>.</returns>
    public static TerrainLevel FindPlains(TerrainLevel land)
    {
        var (width, height) = (land.Width / Block, land.Height / Block);
        var uneven = new int[width * height];
        Parallel.For(0, height, row =>
        {
            for (var y = row * Block; y < (row + 1) * Block; y++)
                for (var column = 0; column < width; column++)
                    foreach (var shade in land.RowAt(y).Slice(column * Block, Block))
                        uneven[row * width + column] += Math.Abs(shade - Terrain.Flat);
        });

        var plains = new byte[width * height + TerrainLevel.Spare];
        for (var row = 0; row < height; row++)
        {
            for (var column = 0; column < width; column++)
            {
                var sum = 0;
                for (var y = row - 1; y <= row + 1; y++)
                    for (var x = column - 1; x <= column + 1; x++)
                        sum += uneven[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];

                var share = Math.Clamp((Mountains - sum / (9f * Block * Block)) / Foothills, 0, 1);
                plains[row * width + column] = (byte)float.Lerp(Terrain.Flat, Everywhere, share);
            }
        }

        return new TerrainLevel(plains, width, height);
    }
}
