using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A picture made of pixels, such as a portrait or a screenshot.</summary>
public sealed class ImageDrawing(SKImage image) : ColouredDrawing
{
    // Halved sizes in between keep a large picture calm when it is shown small.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public override SKSize Size => new(image.Width, image.Height);

    protected override void Draw(SKCanvas canvas, SKRect place) => canvas.DrawImage(image, place, Smooth);
}
