using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A coloured drawing kept as its drawing steps, such as a flag.</summary>
internal sealed class RecordedDrawing : Drawing
{
    private readonly SKPicture _steps;
    private readonly SizedCopies _copies;

    public RecordedDrawing(SKPicture steps)
    {
        _steps = steps;
        _copies = new SizedCopies(SKImageInfo.PlatformColorType, DrawSteps);
    }

    public override SKSize Size => _steps.CullRect.Size;

    public override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        var brush = Brushes.Tint(tint);
        if (_copies.TryDraw(canvas, place, radius, brush))
            return;

        canvas.SaveLayer(place, brush);
        DrawSteps(canvas, place, radius);
        canvas.Restore();
    }

    private void DrawSteps(SKCanvas canvas, SKRect place, float radius)
    {
        canvas.Save();
        if (radius > 0)
            canvas.ClipRoundRect(new SKRoundRect(place, radius), antialias: true);
        else
            canvas.ClipRect(place);
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / Size.Width, place.Height / Size.Height);
        canvas.DrawPicture(_steps);
        canvas.Restore();
    }
}
