using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>The colour of the water: light over the shelves along the coasts, dark over the deep.</summary>
internal sealed class Sea
{
    private const int CellsPerUnit = 2;
    private const int Levels = 1024;

    /// <summary>Pixels from one sounding to the next.</summary>
    private const int Gap = 4;

    /// <summary>How many soundings a row of a tile needs.</summary>
    private const int Soundings = GroundTile.Side / Gap + 1;

    private static readonly Colour[] Tones = [Colour.Parse("#1D4763"), Colour.Parse("#173A54"), Colour.Parse("#122D44"), Colour.Parse("#0D2135")];

    // Neighbouring pixels round differently, else the eye would see steps where one dark blue follows the next.
    private static readonly int[] Grain = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

    private readonly uint[] _tones = new uint[Levels + 32];
    private readonly float[] _depths;
    private readonly int _width;
    private readonly int _height;

    /// <param name="isWater">Row by row from the top left, <see cref="CellsPerUnit"/> for each unit of the map.</param>
    private Sea(float[] land, int width, int height)
    {
        (_width, _height) = (width, height);
        var shelf = (float[])land.Clone();
        var slope = land;
        for (var round = 0; round < 3; round++)
        {
            Blur(shelf, width, height, 2);
            Blur(slope, width, height, 14);
        }

        for (var i = 0; i < land.Length; i++)
            slope[i] = Math.Clamp(1 - 0.9f * shelf[i] - 0.85f * slope[i], 0, 1) * (Levels - 1);

        _depths = slope;
        for (var i = 0; i < _tones.Length; i++)
        {
            var tone = Math.Min(i / (float)Levels, 0.999f) * (Tones.Length - 1);
            _tones[i] = Pixels.Of(Tones[(int)tone].Towards(Tones[(int)tone + 1], tone % 1));
        }
    }

    /// <summary>How many depths a tile keeps.</summary>
    public static int DepthsOfTile => Soundings * Soundings;

    public static Sea Of(GroundShapes coarsest)
    {
        var frame = MapProjection.Frame;
        var (width, height) = ((int)frame.Width * CellsPerUnit, (int)frame.Height * CellsPerUnit);
        var land = new float[width * height];
        var sheet = new Sheet(CellsPerUnit, Vector2.Zero, WithProvinces: false);
        var surveyor = new Surveyor();
        var ink = new BorderInk(CellsPerUnit, 1, isAboutProvinces: false);
        using var tile = new GroundTile();
        for (var row = 0; row * GroundTile.Side < height; row++)
        {
            for (var column = 0; column * GroundTile.Side < width; column++)
            {
                (tile.Column, tile.Row) = (column, row);
                surveyor.Survey(tile, coarsest, ink, sheet);
                foreach (var run in tile.Runs)
                {
                    for (var i = run.Start; run.Land != MapBorder.Water && i < run.Start + run.Length; i++)
                    {
                        var (x, y) = (column * GroundTile.Side + i % GroundTile.Side, row * GroundTile.Side + i / GroundTile.Side);
                        if (x < width && y < height)
                            land[y * width + x] = 1;
                    }
                }
            }
        }

        return new Sea(land, width, height);
    }

    /// <summary>Notes the depths in a tile, at every fourth pixel of every fourth row.</summary>
    public void Sound(float[] depths, int left, int top, in Sheet sheet)
    {
        var step = CellsPerUnit / sheet.Scale;
        for (var row = 0; row < Soundings; row++)
        {
            var y = Math.Clamp((top + row * Gap + 0.5f - sheet.Phase.Y) * step - 0.5f, 0, _height - 1.001f);
            var upper = _depths.AsSpan((int)y * _width, _width);
            var lower = _depths.AsSpan(((int)y + 1) * _width, _width);
            var down = y - (int)y;
            for (var column = 0; column < Soundings; column++)
            {
                var x = Math.Clamp((left + column * Gap + 0.5f - sheet.Phase.X) * step - 0.5f, 0, _width - 1.001f);
                var cell = (int)x;
                var (before, after) = (upper[cell] + (lower[cell] - upper[cell]) * down, upper[cell + 1] + (lower[cell + 1] - upper[cell + 1]) * down);
                depths[row * Soundings + column] = before + (after - before) * (x - cell);
            }
        }
    }

    /// <summary>Paints a piece of one row of a tile.</summary>
    public void Paint(Span<uint> pixels, int column, int row, float[] depths)
    {
        var upper = depths.AsSpan(row / Gap * Soundings, Soundings * 2);
        var down = row % Gap / (float)Gap;
        var grain = Grain.AsSpan(row % Gap * Gap, Gap);
        ref var tones = ref MemoryMarshal.GetArrayDataReference(_tones);
        var (end, sounding) = (column + pixels.Length, column / Gap);
        var after = upper[sounding] + (upper[sounding + Soundings] - upper[sounding]) * down;
        for (var x = column; x < end; sounding++)
        {
            var before = after;
            after = upper[sounding + 1] + (upper[sounding + 1 + Soundings] - upper[sounding + 1]) * down;
            var step = (after - before) / Gap;
            var four = x + Gap <= end && x % Gap == 0 ? pixels.Slice(x - column, Gap) : default;
            if (four.Length == Gap)
            {
                // Depths are never below 0 nor above the last tone, so nothing needs to be checked.
                four[0] = Unsafe.Add(ref tones, (int)before + grain[0]);
                four[1] = Unsafe.Add(ref tones, (int)(before + step) + grain[1]);
                four[2] = Unsafe.Add(ref tones, (int)(before + 2 * step) + grain[2]);
                four[3] = Unsafe.Add(ref tones, (int)(before + 3 * step) + grain[3]);
                x += Gap;
                continue;
            }

            do
            {
                pixels[x - column] = _tones[(int)(before + x % Gap * step) + grain[x % Gap]];
                x++;
            }
            while (x < end && x % Gap != 0);
        }
    }

    /// <summary>Spreads each cell over its neighbours; three rounds look like a soft brush.</summary>
    private static void Blur(float[] cells, int width, int height, int radius)
    {
        var line = new float[Math.Max(width, height)];
        for (var y = 0; y < height; y++)
            BlurLine(cells, y * width, 1, width, radius, line);

        for (var x = 0; x < width; x++)
            BlurLine(cells, x, width, height, radius, line);
    }

    private static void BlurLine(float[] cells, int start, int step, int count, int radius, float[] line)
    {
        for (var i = 0; i < count; i++)
            line[i] = cells[start + i * step];

        var sum = line[0] * radius;
        for (var i = 0; i < radius; i++)
            sum += line[i];

        for (var i = 0; i < count; i++)
        {
            sum += line[Math.Min(i + radius, count - 1)];
            cells[start + i * step] = sum / (2 * radius + 1);
            sum -= line[Math.Max(i - radius, 0)];
        }
    }
}
