using SkiaSharp;

namespace Engine.Display;

/// <summary>Watches over the memory that kept pictures take.</summary>
internal sealed class KeptPictures
{
    private const long Most = 10_000_000;

    public long Pixels { get; set; }

    public SKSizeI Window { get; set; }

    /// <summary>The size of the window compared with a usual screen, in pixels.</summary>
    public float SizeOfWindow => (float)Window.Width * Window.Height / (1920 * 1080);

    public bool HasRoomFor(long pixels) => Pixels + pixels <= Most * MathF.Max(SizeOfWindow, 1);
}

/// <summary>
/// What a widget and all below it look like, ready to be copied. While the map moves below the screens, nothing on them is drawn anew.
/// </summary>
internal sealed class KeptPicture(SKImage image, SKRectI place, SKMatrix matrix, KeptPictures all) : IDisposable
{
    // In pixels. A copy that is shifted by less looks the same as a new drawing.
    private const float Unseen = 0.02f;

    // Keeping a picture takes as long as drawing the widget this many times.
    private const int Price = 8;

    private readonly SKRectI _painted = place;
    private int _drawings;

    /// <summary>Whether it has been shown often enough to be worth it.</summary>
    public bool HasPaid => _drawings >= Price;

    /// <returns>False when the widget has been turned or has got another size since.</returns>
    public bool Fits(in SKMatrix now)
    {
        // While the map zooms, the size of its marks only changes by rounding errors.
        var tolerance = 0.0001f * (MathF.Abs(matrix.ScaleX) + MathF.Abs(matrix.SkewX));
        return IsNear(now.ScaleX, matrix.ScaleX)
            && IsNear(now.ScaleY, matrix.ScaleY)
            && IsNear(now.SkewX, matrix.SkewX)
            && IsNear(now.SkewY, matrix.SkewY);

        bool IsNear(float value, float other) => MathF.Abs(value - other) <= tolerance;
    }

    /// <summary>Where it was copied to last.</summary>
    public SKRectI Shown { get; private set; } = place;

    /// <summary>Whether a new painting would look a little different, because the widget has moved by a part of a pixel.</summary>
    public bool IsInexact { get; private set; }

    public SKRectI PlaceAt(in SKMatrix now)
    {
        // Whole pixels only, or letters would blur on the way.
        var moved = _painted;
        var (x, y) = (now.TransX - matrix.TransX, now.TransY - matrix.TransY);
        moved.Offset((int)MathF.Round(x), (int)MathF.Round(y));
        IsInexact = MathF.Abs(x - MathF.Round(x)) > Unseen || MathF.Abs(y - MathF.Round(y)) > Unseen;
        Shown = moved;
        return moved;
    }

    public void Draw(SKCanvas canvas, SKPointI place, SKPaint? fade)
    {
        canvas.DrawImage(image, place.X, place.Y, fade);
        _drawings++;
    }

    public void Dispose()
    {
        all.Pixels -= (long)_painted.Width * _painted.Height;
        image.Dispose();
    }
}
