using System.Runtime.InteropServices;
using Geography;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// A square of the map in the pixels it is shown in. It knows which land lies where, so new colours cost little more than a copy.
/// </summary>
internal sealed class GroundTile : IDisposable
{
    public const int Side = 256;

    private readonly SKBitmap _pixels = new(new SKImageInfo(Side, Side, SKColorType.Bgra8888, SKAlphaType.Opaque));
    private readonly float[] _depths = new float[Sea.DepthsOfTile];
    private SKImage? _image;
    private int _version;

    public int Column { get; set; }

    public int Row { get; set; }

    public List<Run> Runs { get; } = [];

    public List<Rim> Rims { get; } = [];

    /// <summary>The frame that showed it last.</summary>
    public long Shown { get; set; }

    /// <summary>Everything on it must be painted anew.</summary>
    public void Forget() => _version = 0;

    /// <summary>Brings the colours up to date.</summary>
    public void Paint(GroundColours colours, Sea sea, in Sheet sheet)
    {
        if (_version == colours.Version)
            return;

        var pixels = MemoryMarshal.Cast<byte, uint>(_pixels.GetPixelSpan());
        if (_version == 0)
            sea.Sound(_depths, Column * Side, Row * Side, sheet);

        var isChanged = false;
        foreach (ref readonly var run in CollectionsMarshal.AsSpan(Runs))
        {
            if (run.Land == MapBorder.Water)
            {
                if (_version == 0)
                    PaintSea(pixels, run, sea);
            }
            else if (colours.ChangeOf(run.Land) > _version)
            {
                pixels.Slice(run.Start, run.Length).Fill(colours.Of(run.Land));
                isChanged = true;
            }
        }

        if (isChanged || _version == 0)
        {
            foreach (ref readonly var rim in CollectionsMarshal.AsSpan(Rims))
                PaintRim(pixels, rim, colours, sea);

            _image?.Dispose();
            _image = null;
        }

        _version = colours.Version;
    }

    public void Draw(SKCanvas canvas, float left, float top)
    {
        // Shares the pixels: nothing is copied until the screen gets them.
        _image ??= SKImage.FromPixels(_pixels.PeekPixels());
        canvas.DrawImage(_image, left, top);
    }

    public void Dispose()
    {
        _image?.Dispose();
        _pixels.Dispose();
    }

    private void PaintSea(Span<uint> pixels, in Run run, Sea sea)
    {
        for (var start = run.Start; start < run.Start + run.Length;)
        {
            var end = Math.Min((start / Side + 1) * Side, run.Start + run.Length);
            sea.Paint(pixels[start..end], start % Side, start / Side, _depths);
            start = end;
        }
    }

    private void PaintRim(Span<uint> pixels, in Rim rim, GroundColours colours, Sea sea)
    {
        ref var pixel = ref pixels[rim.Place];
        if (rim.Land == MapBorder.Water || rim.Other == MapBorder.Water)
            sea.Paint(pixels.Slice(rim.Place, 1), rim.Place % Side, rim.Place / Side, _depths);

        var water = pixel;
        var own = rim.Land == MapBorder.Water ? water : colours.Of(rim.Land);
        var other = rim.Other == MapBorder.Water ? water : colours.Of(rim.Other);
        pixel = Mix(Mix(other, own, rim.Share), colours.Line, rim.Line);
    }

    /// <param name="share">Of the second colour, from 0 to 255.</param>
    private static uint Mix(uint first, uint second, uint share)
    {
        share += share >> 7;
        var redBlue = ((first & 0xFF00FF) * (256 - share) + (second & 0xFF00FF) * share) >> 8 & 0xFF00FF;
        var green = ((first & 0x00FF00) * (256 - share) + (second & 0x00FF00) * share) >> 8 & 0x00FF00;
        return 0xFF000000 | redBlue | green;
    }
}
