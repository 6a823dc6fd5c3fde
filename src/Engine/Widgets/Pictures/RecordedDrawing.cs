using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A drawing kept as its drawing steps, such as a flag.</summary>
internal sealed class RecordedDrawing(SKPicture steps) : ColouredDrawing
{
    public override SKSize Size => steps.CullRect.Size;

    protected override void Draw(SKCanvas canvas, SKRect place)
    {
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / Size.Width, place.Height / Size.Height);
        canvas.DrawPicture(steps);
    }
}
