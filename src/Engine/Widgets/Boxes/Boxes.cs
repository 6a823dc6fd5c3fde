using System.Collections.Concurrent;
using Engine.Display;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Draws boxes whose edges are sharp on every screen.</summary>
internal static class Boxes
{
    private const int KeptBrushes = 200;

    private static readonly ConcurrentDictionary<float, SKMaskFilter> Blurs = [];
    private static readonly ConcurrentDictionary<(Colour, Colour, float, float), SKShader> Gradients = [];

    [ThreadStatic]
    private static SKPaint? _shadow;

    [ThreadStatic]
    private static SKRoundRect? _round;

    /// <summary>Moves the sides of a box to the nearest borders between pixels.</summary>
    public static SKRect Snap(Painter painter, SKRect box)
    {
        var view = painter.Canvas.TotalMatrix;
        if (view.SkewX != 0 || view.SkewY != 0 || view.ScaleX <= 0 || view.ScaleY <= 0)
            return box;

        return new SKRect(
            (MathF.Round(box.Left * view.ScaleX + view.TransX) - view.TransX) / view.ScaleX,
            (MathF.Round(box.Top * view.ScaleY + view.TransY) - view.TransY) / view.ScaleY,
            (MathF.Round(box.Right * view.ScaleX + view.TransX) - view.TransX) / view.ScaleX,
            (MathF.Round(box.Bottom * view.ScaleY + view.TransY) - view.TransY) / view.ScaleY);
    }

    public static void Paint(Painter painter, SKRect box, BoxStyle style)
    {
        if (box.Width <= 0 || box.Height <= 0)
            return;

        var canvas = painter.Canvas;
        if (style.Shadow.Colour.Alpha > 0)
            PaintShadow(canvas, box, style);

        if (style.Fill.Alpha > 0 || style.FillBelow is { Alpha: > 0 })
        {
            var shader = style.FillBelow is { } below ? Gradient(style.Fill, below, box.Top, box.Bottom) : null;
            Draw(canvas, box, style, 0, Brushes.Fill(shader == null ? style.Fill : Colour.White, shader));
        }

        if (style.Edge.Alpha == 0 || style.EdgeWidth <= 0)
            return;

        // Never thinner than a pixel, and always a whole number of them.
        var pixels = MathF.Max(MathF.Round(style.EdgeWidth * painter.PixelsPerUnit), 1);
        var width = painter.PixelsPerUnit > 0 ? pixels / painter.PixelsPerUnit : style.EdgeWidth;
        Draw(canvas, box, style, width / 2, Brushes.Line(style.Edge, width));
    }

    public static SKShader Gradient(Colour above, Colour below, float top, float bottom)
    {
        // Sizes that change all the time would fill the memory.
        if (Gradients.Count > KeptBrushes)
            Gradients.Clear();

        return Gradients.GetOrAdd((above, below, top, bottom), static key => SKShader.CreateLinearGradient(
            new SKPoint(0, key.Item3),
            new SKPoint(0, key.Item4),
            [Brushes.ToSkia(key.Item1), Brushes.ToSkia(key.Item2)],
            SKShaderTileMode.Clamp));
    }

    private static void PaintShadow(SKCanvas canvas, SKRect box, BoxStyle style)
    {
        _shadow ??= new SKPaint { IsAntialias = true };
        _shadow.Color = Brushes.ToSkia(style.Shadow.Colour);
        _shadow.MaskFilter = Blurs.GetOrAdd(style.Shadow.Blur, static blur => SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2));
        box.Offset(0, style.Shadow.Drop);
        canvas.DrawRoundRect(box, style.Radius, style.Radius, _shadow);
    }

    private static void Draw(SKCanvas canvas, SKRect box, BoxStyle style, float inset, SKPaint brush)
    {
        box.Inflate(-inset, -inset);
        var radius = MathF.Max(MathF.Min(style.Radius, MathF.Min(box.Width, box.Height) / 2) - inset, 0);
        if (style.RadiusBelow is { } below && below != style.Radius)
        {
            _round ??= new SKRoundRect();
            var lower = MathF.Max(below - inset, 0);
            _round.SetRectRadii(box, [new(radius, radius), new(radius, radius), new(lower, lower), new(lower, lower)]);
            canvas.DrawRoundRect(_round, brush);
        }
        else if (radius > 0)
        {
            canvas.DrawRoundRect(box, radius, radius, brush);
        }
        else
        {
            canvas.DrawRect(box, brush);
        }
    }
}
