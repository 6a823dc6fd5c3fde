using SkiaSharp;

namespace Engine.Display;

/// <summary>Watches over the memory that kept pictures take.</summary>
internal sealed class KeptPictures
{
    private const long Most = 10_000_000;

    public long Pixels { get; set; }

    public bool HasRoomFor(long pixels) => Pixels + pixels <= Most;
}

/// <summary>
/// What a widget and all below it look like, ready to be copied. While the map moves below the screens, nothing on them is drawn anew.
/// </summary>
internal sealed class KeptPicture(SKImage image, SKRectI place, SKMatrix matrix, KeptPictures all) : IDisposable
{
    /// <returns>False when the widget has been turned or has got another size since.</returns>
    public bool Fits(in SKMatrix now) =>
        now.ScaleX == matrix.ScaleX && now.ScaleY == matrix.ScaleY && now.SkewX == matrix.SkewX && now.SkewY == matrix.SkewY;

    public SKRectI PlaceAt(in SKMatrix now)
    {
        // Whole pixels only, or letters would blur on the way.
        var moved = place;
        moved.Offset((int)MathF.Round(now.TransX - matrix.TransX), (int)MathF.Round(now.TransY - matrix.TransY));
        return moved;
    }

    public void Draw(SKCanvas canvas, SKPointI place, SKPaint? fade) => canvas.DrawImage(image, place.X, place.Y, fade);

    public void Dispose()
    {
        all.Pixels -= (long)place.Width * place.Height;
        image.Dispose();
    }
}
