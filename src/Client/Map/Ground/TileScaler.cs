using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// Shows tiles at another zoom than their own while everything moves, slightly soft. Drawing the land anew for each of those frames would
/// take many times as long.
/// </summary>
internal sealed class TileScaler
{
    private const int Side = GroundTile.Side;

    // The number of parts that shares are counted in: small enough for their products to fit.
    private const int Bits = 6;
    private const int Whole = 1 << Bits;

    /// <summary>Rows that one thread handles at a time.</summary>
    private const int RowsOfBand = 24;

    [ThreadStatic]
    private static uint[]? _line;

    private int[] _columns = [];
    private ulong[] _shares = [];

    /// <summary>Pixels of one tile that are side by side in the window, too.</summary>
    private readonly List<(int Target, int Source, int Length)> _runs = [];

    /// <param name="tiles">All that reach into the part, row by row.</param>
    /// <param name="part">The pixels of the window to fill.</param>
    /// <param name="corner">Where the pixels of the tiles begin in the window.</param>
    /// <param name="ratio">Pixels of a tile for each pixel of the window.</param>
    /// <param name="isFine">Whether to take single pixels without mixing, which takes half the time.</param>
    public void Stretch(List<GroundTile> tiles, SKPixmap window, SKRectI part, Vector2 corner, float ratio, bool isFine)
    {
        // Without mixing, the nearest pixel is the one that a place lies in.
        if (isFine)
            corner -= new Vector2(0.5f / ratio);

        var start = (int)MathF.Floor(Source(part.Left, corner.X, ratio));
        var length = (int)MathF.Floor(Source(part.Right - 1, corner.X, ratio)) + 2 - start;
        MeasureColumns(part, corner.X, ratio, start);
        if (isFine)
            FindRuns(tiles, start, part.Width);

        Parallel.For(0, (part.Height + RowsOfBand - 1) / RowsOfBand, band =>
        {
            if (_line is null || _line.Length < length + 1)
                _line = new uint[length + 1];

            var line = _line.AsSpan(0, length + 1);
            var pixels = MemoryMarshal.Cast<byte, uint>(window.GetPixelSpan());
            var width = window.RowBytes / sizeof(uint);
            for (var row = part.Top + band * RowsOfBand; row < Math.Min(part.Top + (band + 1) * RowsOfBand, part.Bottom); row++)
            {
                var target = pixels.Slice(row * width + part.Left, part.Width);
                if (isFine)
                {
                    Pick(tiles, start, (int)MathF.Floor(Source(row, corner.Y, ratio)), target);
                    continue;
                }

                Mix(tiles, line[..length], start, Source(row, corner.Y, ratio));
                Spread(line, target);
            }
        });
    }

    private static float Source(int pixel, float corner, float ratio) => (pixel + 0.5f - corner) * ratio - 0.5f;

    private void MeasureColumns(SKRectI part, float corner, float ratio, int start)
    {
        if (_columns.Length < part.Width)
            (_columns, _shares) = (new int[part.Width], new ulong[part.Width]);

        for (var i = 0; i < part.Width; i++)
        {
            var source = Source(part.Left + i, corner, ratio);
            var column = MathF.Floor(source);
            (_columns[i], _shares[i]) = ((int)column - start, SharesOf(source - column));
        }
    }

    /// <summary>
    /// How much two neighbours give to the pixel between them: two bytes with a sum of 64, once for each of the four colours.
    /// </summary>
    private static ulong SharesOf(float second)
    {
        var share = (ulong)(second * Whole);
        return (share << 8 | (Whole - share)) * 0x0001_0001_0001_0001;
    }

    /// <summary>Mixes the two rows of tiles between which a row of the window lies.</summary>
    private static void Mix(List<GroundTile> tiles, Span<uint> line, int start, float source)
    {
        var upper = (int)MathF.Floor(source);
        var shares = SharesOf(source - upper);
        for (var done = 0; done < line.Length;)
        {
            var above = RowFrom(tiles, start + done, upper);
            var count = Math.Min(above.Length, line.Length - done);
            Mix(above[..count], RowFrom(tiles, start + done, upper + 1), shares, line.Slice(done, count));
            done += count;
        }
    }

    /// <returns>The pixels of a tile from this one to its right edge.</returns>
    private static ReadOnlySpan<uint> RowFrom(List<GroundTile> tiles, int x, int y)
    {
        var (left, top) = (tiles[0].Column, tiles[0].Row);
        (x, y) = (x - left * Side, y - top * Side);
        var tile = tiles[y / Side * (tiles[^1].Column - left + 1) + x / Side];
        return tile.Pixels.Slice(y % Side * Side + x % Side, Side - x % Side);
    }

    private void FindRuns(List<GroundTile> tiles, int start, int width)
    {
        _runs.Clear();
        for (var i = 0; i < width;)
        {
            var (first, source) = (i, _columns[i]);
            var length = RowFrom(tiles, start + source, tiles[0].Row * Side).Length;
            while (i < width && _columns[i] - source == i - first && i - first < length)
                i++;

            _runs.Add((first, start + source, i - first));
        }
    }

    private void Pick(List<GroundTile> tiles, int start, int y, Span<uint> row)
    {
        // Copying runs of pixels is quicker when they are long, as near the end of a zoom, where few pixels are doubled or left out.
        const int worthCopying = 32;
        if (_runs.Count * worthCopying < row.Length)
        {
            foreach (var run in _runs)
                RowFrom(tiles, run.Source, y)[..run.Length].CopyTo(row[run.Target..]);

            return;
        }

        var columns = _columns.AsSpan(0, row.Length);
        for (var i = 0; i < row.Length;)
        {
            var first = columns[i];
            var source = RowFrom(tiles, start + first, y);
            for (; i < row.Length && (uint)(columns[i] - first) < (uint)source.Length; i++)
                row[i] = source[columns[i] - first];
        }
    }

    private static void Mix(ReadOnlySpan<uint> above, ReadOnlySpan<uint> below, ulong shares, Span<uint> mixed)
    {
        var i = 0;
        if (Avx2.IsSupported)
        {
            ref var first = ref MemoryMarshal.GetReference(above);
            ref var second = ref MemoryMarshal.GetReference(below);
            ref var target = ref MemoryMarshal.GetReference(mixed);
            var weights = Vector256.Create(shares).AsSByte();
            for (; i <= mixed.Length - 8; i += 8)
            {
                var a = Vector256.LoadUnsafe(ref first, (nuint)i).AsByte();
                var b = Vector256.LoadUnsafe(ref second, (nuint)i).AsByte();
                var low = Avx2.MultiplyAddAdjacent(Avx2.UnpackLow(a, b), weights) >> Bits;
                var high = Avx2.MultiplyAddAdjacent(Avx2.UnpackHigh(a, b), weights) >> Bits;
                Avx2.PackUnsignedSaturate(low, high).AsUInt32().StoreUnsafe(ref target, (nuint)i);
            }
        }

        for (; i < mixed.Length; i++)
            mixed[i] = Mix(above[i], below[i], shares);
    }

    private static uint Mix(uint first, uint second, ulong shares) => Pixels.Mix(first, second, (uint)(shares >> 8 & 0xFF) * 255 / Whole);

    private void Spread(ReadOnlySpan<uint> line, Span<uint> row)
    {
        var i = 0;
        if (Avx2.IsSupported)
        {
            ref var source = ref Unsafe.As<uint, byte>(ref MemoryMarshal.GetReference(line));
            ref var target = ref MemoryMarshal.GetReference(row);
            ref var column = ref MemoryMarshal.GetArrayDataReference(_columns);
            ref var weights = ref MemoryMarshal.GetArrayDataReference(_shares);
            var pairs = Vector256.Create(Vector128.Create((byte)0, 4, 1, 5, 2, 6, 3, 7, 8, 12, 9, 13, 10, 14, 11, 15));
            for (; i <= row.Length - 4; i += 4)
            {
                // Four pixels, each with its right neighbour.
                var both = Vector256.Create(
                    PairAt(ref source, ref column, i),
                    PairAt(ref source, ref column, i + 1),
                    PairAt(ref source, ref column, i + 2),
                    PairAt(ref source, ref column, i + 3));
                var mixed = Avx2.MultiplyAddAdjacent(
                    Avx2.Shuffle(both.AsByte(), pairs), Vector256.LoadUnsafe(ref weights, (nuint)i).AsSByte()) >> Bits;
                var packed = Avx2.PackUnsignedSaturate(mixed, mixed).AsUInt64();
                Avx2.Permute4x64(packed, 0b_1000).GetLower().AsUInt32().StoreUnsafe(ref target, (nuint)i);
            }
        }

        for (; i < row.Length; i++)
            row[i] = Mix(line[_columns[i]], line[_columns[i] + 1], _shares[i]);
    }

    private static ulong PairAt(ref byte line, ref int column, int i) =>
        Unsafe.ReadUnaligned<ulong>(ref Unsafe.Add(ref line, (nint)Unsafe.Add(ref column, i) * sizeof(uint)));
}
