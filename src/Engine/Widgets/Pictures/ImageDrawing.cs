using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A picture made of pixels, such as a portrait or a screenshot.</summary>
public sealed class ImageDrawing : Drawing
{
    private readonly SKImage _image;
    private readonly SizedCopies _copies;

    public ImageDrawing(SKImage image)
    {
        _image = image;
        _copies = new SizedCopies(SKImageInfo.PlatformColorType, DrawImage);
    }

    public override SKSize Size => new(_image.Width, _image.Height);

    public override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        var brush = Brushes.Tint(tint);
        if (_copies.TryDraw(canvas, place, radius, brush))
            return;

        canvas.SaveLayer(place, brush);
        DrawImage(canvas, place, radius);
        canvas.Restore();
    }

    private void DrawImage(SKCanvas canvas, SKRect place, float radius)
    {
        canvas.Save();
        if (radius > 0)
            canvas.ClipRoundRect(new SKRoundRect(place, radius), antialias: true);

        // Halved sizes in between keep a large picture calm when it is shown small.
        canvas.DrawImage(_image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Restore();
    }
}
