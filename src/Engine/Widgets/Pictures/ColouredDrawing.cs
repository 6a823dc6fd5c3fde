using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A picture with colours of its own. It is worked out once for each size in which it is shown.</summary>
public abstract class ColouredDrawing : Drawing
{
    private readonly SizedCopies _copies;

    protected ColouredDrawing() => _copies = new SizedCopies(SKImageInfo.PlatformColorType, DrawClipped);

    public sealed override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        var brush = Brushes.Tint(tint);
        if (_copies.TryDraw(canvas, place, radius, brush))
            return;

        canvas.SaveLayer(place, brush);
        DrawClipped(canvas, place, radius);
        canvas.Restore();
    }

    protected abstract void Draw(SKCanvas canvas, SKRect place);

    private void DrawClipped(SKCanvas canvas, SKRect place, float radius)
    {
        canvas.Save();
        if (radius > 0)
            canvas.ClipRoundRect(new SKRoundRect(place, radius), antialias: true);
        else
            canvas.ClipRect(place);
        Draw(canvas, place);
        canvas.Restore();
    }
}
