using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>An icon of one shape, in the colour of the text around it.</summary>
internal sealed class SignDrawing : Drawing
{
    // A brush of its own: the copy is made while the shared one is in use.
    private static readonly SKPaint White = new() { IsAntialias = true, Color = SKColors.White };

    private readonly SKPath _shape;
    private readonly SKSize _size;
    private readonly SizedCopies _copies;

    public SignDrawing(SKPath shape, SKSize size)
    {
        (_shape, _size) = (shape, size);
        _copies = new SizedCopies(SKColorType.Alpha8, (canvas, place, _) => DrawShape(canvas, place, White));
    }

    public override SKSize Size => _size;

    public override bool IsSign => true;

    public override void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0)
    {
        var brush = Brushes.Fill(tint);
        if (!_copies.TryDraw(canvas, place, 0, brush))
            DrawShape(canvas, place, brush);
    }

    private void DrawShape(SKCanvas canvas, SKRect place, SKPaint brush)
    {
        canvas.Save();
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / _size.Width, place.Height / _size.Height);
        canvas.DrawPath(_shape, brush);
        canvas.Restore();
    }
}
