using Engine.Display;
using Foundation.Time;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>
/// For pictures that take longer than a frame to paint, such as a photograph with shades. Another thread paints them once, in the pixels of
/// the screen. Until then, the widget shows the last picture.
/// </summary>
/// <typeparam name="TLook">All that the painting depends on, besides its size.</typeparam>
/// <param name="paint">Paints in units of the screen, from the top left corner.</param>
public sealed class PaintedInBackground<TLook>(Widget owner, Action<SKCanvas, SKSize, TLook> paint)
    where TLook : struct, IEquatable<TLook>
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private SKImage? _picture;
    private (TLook Look, SKSizeI Pixels)? _wanted;
    private CancellationTokenRegistration _untilHidden;

    /// <summary>Whether it shows what it should.</summary>
    public bool IsDone { get; private set; } = true;

    /// <summary>Whether it shows anything yet, even if that is out of date.</summary>
    public bool HasPicture => _picture is not null;

    /// <summary>
    /// Whether it is copied pixel by pixel, as a face must be. Its edges then lie beside their place by a part of a pixel.
    /// </summary>
    public bool IsSharp { get; init; }

    public void Paint(Painter painter, SKRect place, TLook look, SKPaint? brush = null)
    {
        var pixels =
            new SKSizeI((int)MathF.Ceiling(place.Width * painter.PixelsPerUnit), (int)MathF.Ceiling(place.Height * painter.PixelsPerUnit));
        if (pixels.Width <= 0 || pixels.Height <= 0)
            return;

        if (_wanted is not { } wanted || wanted.Pixels != pixels || !wanted.Look.Equals(look))
            Begin(place.Size, look, pixels).Forget();

        if (_picture is null)
            return;

        var view = painter.Canvas.TotalMatrix;
        if (!IsSharp || _picture.Width != pixels.Width || _picture.Height != pixels.Height || view.SkewX != 0 || view.SkewY != 0)
        {
            painter.Canvas.DrawImage(_picture, place, Smooth, brush);
            return;
        }

        var corner = view.MapPoint(place.Location);
        painter.Canvas.Save();
        painter.Canvas.ResetMatrix();
        painter.Canvas.DrawImage(_picture, MathF.Round(corner.X), MathF.Round(corner.Y), brush);
        painter.Canvas.Restore();
    }

    private async Task Begin(SKSize size, TLook look, SKSizeI pixels)
    {
        if (_wanted is null)
            _untilHidden = owner.WhileEnabled.Register(Release);

        _wanted = (look, pixels);
        IsDone = false;
        var picture = await Task.Run(() =>
        {
            using var surface =
                SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Scale(pixels.Width / size.Width, pixels.Height / size.Height);
            paint(surface.Canvas, size, look);
            return surface.Snapshot();
        });

        if (_wanted is not { } wanted || wanted.Pixels != pixels || !wanted.Look.Equals(look))
        {
            picture.Dispose();
            return;
        }

        _picture?.Dispose();
        (_picture, IsDone) = (picture, true);
        owner.Redraw();
    }

    /// <summary>Frees the pictures of closed screens, which are large.</summary>
    private void Release()
    {
        _untilHidden.Dispose();
        _picture?.Dispose();
        (_picture, _wanted, IsDone) = (null, null, true);
    }
}
