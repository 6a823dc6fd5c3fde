using System.Numerics;
using Foundation.Numbers;

namespace Client.Map.Ground;

/// <summary>Small ridges and gullies, worked out by chance: a pattern that goes on without an end.</summary>
internal static class Grain
{
    public const int CellsPerUnit = 32;

    /// <summary>Pixels of a unit of the map from which on it is seen.</summary>
    public const float Farthest = 20;

    /// <summary>How deep it is carved where it is seen best.</summary>
    public const float Strength = 0.8f;

    /// <summary>How much of it there is on land without mountains, compared with the shade of a slope.</summary>
    public const short OfPlains = 2;

    /// <summary>How much of it there is on hills from near, where they would be smudges without it.</summary>
    public const short OfHills = 8;

    /// <summary>Pixels of a unit of the map between which hills get it.</summary>
    public const float HillsBegin = 50;
    public const float HillsAreClear = 80;

    /// <summary>Cells after which the pattern begins anew.</summary>
    public const int Period = 512;

    private const int Widest = 32;
    private const int Octaves = 4;
    private const float Steepness = 460;

    /// <summary>Cells by which valleys wind.</summary>
    private const float Winding = 6;

    public static TerrainLevel Make()
    {
        var heights = new float[Period * Period];
        Parallel.For(0, heights.Length, i => heights[i] = HeightAt(new Vector2(i % Period, i / Period)));

        var cells = new byte[Period * Period];
        for (var y = 0; y < Period; y++)
            for (var x = 0; x < Period; x++)
                cells[y * Period + x] = (byte)(Terrain.Flat + 120 * MathF.Tanh(Steepness / 120 * (At(x + 1, y + 1) - At(x - 1, y - 1))));

        return TerrainLevel.WithoutEnd(cells, Period);

        float At(int x, int y) => heights[(y + Period) % Period * Period + (x + Period) % Period];
    }

    /// <summary>Sharp ridges, with smaller ones on their slopes.</summary>
    private static float HeightAt(Vector2 place)
    {
        place += Winding * new Vector2(Noise(place, Widest, 11), Noise(place, Widest, 12));
        var (height, steepness) = (0f, 1f);
        for (var (octave, size) = (0, Widest); octave < Octaves; octave++, size /= 2)
        {
            var ridge = 1 - MathF.Abs(Noise(place, size, octave));
            ridge *= ridge * steepness;
            steepness = Math.Clamp(ridge * 2, 0.3f, 1);
            height += ridge * size / Widest;
        }

        return height;
    }

    private static float Noise(Vector2 place, int size, int seed) => SoftNoise.At(place, size, Period, seed);
}
