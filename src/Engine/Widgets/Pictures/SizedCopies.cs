using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>
/// A drawing's copies in the exact pixels it is shown in, so that a coat of arms is worked out once and copied from then on. Only the
/// last few sizes are kept.
/// </summary>
internal sealed class SizedCopies(Action<SKCanvas, SKRect, float, SKColor> draw)
{
    /// <summary>What is shown larger than this gets no copy.</summary>
    public const int Widest = 512;

    private const int Kept = 10;

    private readonly Lock _lock = new();
    private readonly List<Copy> _copies = [];

    /// <returns>False when the place is turned, or so large that copying is no gain; then the caller draws the thing itself.</returns>
    /// <param name="colour">Of a sign that has none of its own.</param>
    public bool TryDraw(SKCanvas canvas, SKRect place, float radius, SKPaint paint, SKColor colour = default)
    {
        var view = canvas.TotalMatrix;
        if (view.SkewX != 0 || view.SkewY != 0 || view.ScaleX <= 0 || view.ScaleY <= 0)
            return false;

        var onScreen = view.MapRect(place);
        var size = new SKSizeI((int)MathF.Round(onScreen.Width), (int)MathF.Round(onScreen.Height));
        if (size.Width is < 1 or > Widest || size.Height is < 1 or > Widest)
            return false;

        var image = Find(size, (int)MathF.Round(radius * view.ScaleX), colour);

        // Copied pixel by pixel, it stays as sharp as it was drawn.
        var left = MathF.Round(onScreen.Left);
        var top = MathF.Round(onScreen.Top);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, left, top, paint);
        canvas.Restore();
        return true;
    }

    private SKImage Find(SKSizeI size, int radius, SKColor colour)
    {
        lock (_lock)
        {
            for (var i = 0; i < _copies.Count; i++)
                if (_copies[i].Size == size && _copies[i].Radius == radius && _copies[i].Colour == colour)
                    return _copies[i].Image;

            // An older copy may still be part of a recorded picture, so it is left to the collector.
            if (_copies.Count == Kept)
                _copies.RemoveAt(0);

            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            var all = SKRect.Create(size.Width, size.Height);
            draw(surface.Canvas, all, radius, colour);
            var image = surface.Snapshot();
            _copies.Add(new Copy(size, radius, colour, image));
            return image;
        }
    }

    private sealed record Copy(SKSizeI Size, int Radius, SKColor Colour, SKImage Image);
}
