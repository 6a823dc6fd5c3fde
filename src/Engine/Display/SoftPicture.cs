using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Foundation.Time;
using SkiaSharp;

namespace Engine.Display;

/// <summary>
/// A picture without sharp edges, such as open water or something far out of focus. It is stored small and stretched each time it is shown,
/// which takes little longer than copying a large one. Its colours are finer than those of a screen, so they leave no stripes.
/// </summary>
public sealed class SoftPicture : IDisposable
{
    /// <summary>Steps between two neighbouring pixels, and between two shades of a colour.</summary>
    private const int Steps = 16;

    /// <summary>Pixels along one side of the pattern that mixes two shades where the screen has none between them.</summary>
    private const int Grain = 8;

    private const int Colours = 4;

    /// <summary>For each row of that square, what its pixels add to each colour.</summary>
    private static readonly ushort[][] Grains = MakeGrains();

    /// <summary>For each step between two neighbours, how much both of them give.</summary>
    private static readonly ushort[] Shares = MakeShares();

    private readonly SKSurface _picture;
    private readonly ushort[] _rows;
    private ushort[] _wideRows = [];
    private int _wideWidth;

    /// <summary>The next picture, painted when it is first needed.</summary>
    private Lazy<bool>? _next;

    /// <param name="size">A few hundred pixels are enough for any window.</param>
    public SoftPicture(SKSizeI size)
    {
        Size = size;
        _picture = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba16161616, SKAlphaType.Opaque));
        _rows = new ushort[(size.Width + 2) * size.Height * Colours];
    }

    public SKSizeI Size { get; }

    /// <summary>Lets another thread prepare the next picture. If it is needed sooner, the thread that needs it paints it.</summary>
    /// <param name="compose">Calls one of the other two.</param>
    public void ComposeAside(Action compose)
    {
        Finish();
        var width = _wideWidth;
        var next = _next = new Lazy<bool>(() =>
        {
            compose();

            // Most likely it will be as wide as before.
            if (width > 0)
                Widen(width);

            return true;
        });
        Task.Run(() => next.Value).Forget();
    }

    /// <summary>Changes what it shows.</summary>
    public void Compose(Action<SKCanvas> paint)
    {
        paint(_picture.Canvas);
        ReadRows();
    }

    /// <summary>
    /// Shows an opaque picture of the same size in other tones. Painting it with a colour filter would take five times as long.
    /// </summary>
    /// <param name="picture">In the order red, green, blue.</param>
    /// <param name="toneOf">The colour change in a row, for colours from 0 to 1. The last row of the matrix is added.</param>
    public void Compose(SKPixmap picture, Func<int, Matrix4x4> toneOf)
    {
        // The last picture may still be in use elsewhere, where it must not change.
        _picture.Canvas.Clear();
        using var pixels = _picture.PeekPixels();
        var from = picture.GetPixelSpan();
        var to = MemoryMarshal.Cast<byte, ulong>(pixels.GetPixelSpan());
        for (var row = 0; row < Size.Height; row++)
        {
            // A whole pixel at once. Generic vectors would only be as fast after a second compilation.
            var tone = toneOf(row);
            var scale = Vector128.Create((float)ushort.MaxValue);
            var (red, green, blue) = (
                tone.X.AsVector128() * scale / byte.MaxValue,
                tone.Y.AsVector128() * scale / byte.MaxValue,
                tone.Z.AsVector128() * scale / byte.MaxValue);
            var added = tone.W.AsVector128() * scale;
            for (var i = row * Size.Width; i < (row + 1) * Size.Width; i++)
            {
                var colour = Vector128.ConvertToInt32(red * from[i * Colours]
                    + green * from[i * Colours + 1]
                    + blue * from[i * Colours + 2]
                    + added);
                to[i] = Vector128.Narrow(colour.AsUInt32(), colour.AsUInt32()).AsUInt64().ToScalar();
            }
        }

        ReadRows();
    }

    /// <summary>Draws it as small as it is kept, to compose another one from it.</summary>
    public void Draw(SKCanvas canvas)
    {
        Finish();
        canvas.DrawSurface(_picture, 0, 0);
    }

    /// <summary>Fills a place that is neither turned nor mirrored.</summary>
    public void Paint(Painter painter, SKRect place)
    {
        Finish();
        var whole = SKRectI.Round(painter.Canvas.TotalMatrix.MapRect(place));
        var seen = SKRectI.Intersect(painter.Canvas.DeviceClipBounds, whole);
        using var window = painter.TakePixels();
        if (window?.ColorType != SKColorType.Bgra8888)
        {
            using var picture = _picture.Snapshot();
            painter.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear));
            return;
        }

        Paint(window, whole, seen);
    }

    /// <summary>Fills a picture without a canvas.</summary>
    /// <param name="seen">The part of the place that is painted.</param>
    internal void Paint(SKPixmap window, SKRectI whole, SKRectI seen)
    {
        if (_wideWidth != whole.Width)
            Widen(whole.Width);

        AllCores.ForBands(seen, band =>
        {
            var length = band.Width * Colours;
            var all = window.GetPixelSpan();
            var rowBytes = window.RowBytes;
            for (var y = band.Top; y < band.Bottom; y++)
            {
                var (row, share) = Math.DivRem(StepsTo(y - whole.Top, whole.Height, Size.Height), Steps);
                var above = RowAt(row - 1).Slice((band.Left - whole.Left) * Colours, length);
                var below = RowAt(row).Slice((band.Left - whole.Left) * Colours, length);
                var pixels = all.Slice(y * rowBytes + band.Left * Colours, length);
                Mix(above, below, share, Grains[y % Grain].AsSpan(band.Left % Grain * Colours), pixels);
            }
        });

        ReadOnlySpan<ushort> RowAt(int row) =>
            _wideRows.AsSpan(Math.Clamp(row, 0, Size.Height - 1) * _wideWidth * Colours, _wideWidth * Colours);
    }

    /// <summary>Keeps only the small picture while it isn't shown: its stretched rows take more than a megabyte.</summary>
    public void LetRest()
    {
        Finish();
        (_wideRows, _wideWidth) = ([], 0);
    }

    public void Dispose()
    {
        Finish();
        _picture.Dispose();
    }

    /// <summary>Waits until the next picture is ready. Several threads may call it.</summary>
    public void Finish()
    {
        if (_next is not { } next)
            return;

        try
        {
            _ = next.Value;
        }
        finally
        {
            Interlocked.CompareExchange(ref _next, null, next);
        }
    }

    /// <returns>How far a pixel of the large picture lies in the small one, counted from a pixel before its first.</returns>
    private static int StepsTo(int pixel, int large, int small) => (int)((2L * pixel + 1) * small * Steps / (2 * large)) + Steps / 2;

    private static ushort[][] MakeGrains()
    {
        var grains = new ushort[Grain][];
        for (var row = 0; row < Grain; row++)
        {
            // Twice as long as needed, so that it can begin with any pixel.
            var grain = grains[row] = new ushort[2 * Grain * Colours];
            for (var i = 0; i < grain.Length; i++)
            {
                // Each pixel of the pattern adds another part of a step, and neighbours differ as much as possible.
                var (x, y, order) = (i / Colours % Grain, row ^ i / Colours % Grain, 0);
                for (var bit = 0; bit < 3; bit++)
                    order = order << 2 | (y >> bit & 1) << 1 | x >> bit & 1;

                grain[i] = (ushort)(order * (Steps * Steps / (Grain * Grain)) + 2);
            }
        }

        return grains;
    }

    private static ushort[] MakeShares()
    {
        var shares = new ushort[Steps * 2 * Colours];
        for (var i = 0; i < shares.Length; i++)
        {
            var (step, colour) = Math.DivRem(i, 2 * Colours);
            shares[i] = (ushort)(colour < Colours ? Steps - step : step);
        }

        return shares;
    }

    private void ReadRows()
    {
        _wideWidth = 0;

        // In the order of the window. Each row repeats its first and its last pixel, since the edge has only one neighbour.
        using var pixels = _picture.PeekPixels();
        var fine = MemoryMarshal.Cast<byte, ushort>(pixels.GetPixelSpan());
        for (var i = 0; i < _rows.Length; i += Colours)
        {
            var (row, column) = Math.DivRem(i / Colours, Size.Width + 2);
            var from = fine[((row * Size.Width + Math.Clamp(column - 1, 0, Size.Width - 1)) * Colours)..];
            (_rows[i], _rows[i + 1], _rows[i + 2], _rows[i + 3]) = (Shade(from[2]), Shade(from[1]), Shade(from[0]), Shade(ushort.MaxValue));
        }

        static ushort Shade(ushort colour) => (ushort)((colour * (byte.MaxValue * Steps) + short.MaxValue) / ushort.MaxValue);
    }

    /// <summary>Stretches the rows to their full length, so that only pixels above each other are left to be mixed.</summary>
    private void Widen(int width)
    {
        _wideWidth = width;
        if (_wideRows.Length != width * Size.Height * Colours)
            _wideRows = new ushort[width * Size.Height * Colours];

        var columns = new int[width];
        for (var x = 0; x < width; x++)
            columns[x] = StepsTo(x, width, Size.Width);

        AllCores.ForBands(SKRectI.Create(width, Size.Height), band =>
        {
            var half = Vector128.Create((ushort)(Steps / 2));
            var other = Vector128.Create((ushort)4, 5, 6, 7, 0, 1, 2, 3);
            for (var y = band.Top; y < band.Bottom; y++)
            {
                ref var from = ref _rows[y * (Size.Width + 2) * Colours];
                ref var to = ref Unsafe.As<ushort, byte>(ref _wideRows[y * width * Colours]);
                foreach (var steps in columns)
                {
                    // Both neighbours at once.
                    var two = Vector128.LoadUnsafe(
                        ref from, (nuint)(steps / Steps * Colours)) * Vector128.LoadUnsafe(ref Shares[steps % Steps * 2 * Colours]);
                    Unsafe.WriteUnaligned(ref to, ((two + Vector128.Shuffle(two, other) + half) >> 4).AsUInt64().ToScalar());
                    to = ref Unsafe.Add(ref to, sizeof(ulong));
                }
            }
        });
    }

    /// <param name="grain">Begins with the first pixel of the row.</param>
    private static void Mix(ReadOnlySpan<ushort> above, ReadOnlySpan<ushort> below, int share, ReadOnlySpan<ushort> grain, Span<byte> row)
    {
        // Eight pixels at a time, without checks of the length: a large window has millions of them.
        const int count = Grain * Colours;
        var done = row.Length - row.Length % count;
        ref var upper = ref MemoryMarshal.GetReference(above);
        ref var lower = ref MemoryMarshal.GetReference(below);
        ref var target = ref MemoryMarshal.GetReference(row);
        var (rest, part) = (Vector128.Create((ushort)(Steps - share)), Vector128.Create((ushort)share));
        ref var added = ref MemoryMarshal.GetReference(grain);
        var (first, second) = (Vector128.LoadUnsafe(ref added), Vector128.LoadUnsafe(ref added, 8));
        var (third, fourth) = (Vector128.LoadUnsafe(ref added, 16), Vector128.LoadUnsafe(ref added, 24));
        for (nuint i = 0; i < (nuint)done; i += count)
        {
            var a = (Vector128.LoadUnsafe(ref upper, i) * rest + Vector128.LoadUnsafe(ref lower, i) * part + first) >> 8;
            var b = (Vector128.LoadUnsafe(ref upper, i + 8) * rest + Vector128.LoadUnsafe(ref lower, i + 8) * part + second) >> 8;
            var c = (Vector128.LoadUnsafe(ref upper, i + 16) * rest + Vector128.LoadUnsafe(ref lower, i + 16) * part + third) >> 8;
            var d = (Vector128.LoadUnsafe(ref upper, i + 24) * rest + Vector128.LoadUnsafe(ref lower, i + 24) * part + fourth) >> 8;
            Vector128.Narrow(a, b).StoreUnsafe(ref target, i);
            Vector128.Narrow(c, d).StoreUnsafe(ref target, i + 16);
        }

        for (var i = done; i < row.Length; i++)
            row[i] = (byte)((above[i] * (Steps - share) + below[i] * share + grain[i % count]) >> 8);
    }
}
