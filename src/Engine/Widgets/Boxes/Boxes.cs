using Engine.Display;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Draws boxes whose edges are sharp on every screen.</summary>
internal static class Boxes
{
    private const int KeptBrushes = 100;

    // Each thread has its own, as it has its own brushes.
    [ThreadStatic]
    private static List<Blur>? _blurs;

    [ThreadStatic]
    private static List<Run>? _runs;

    [ThreadStatic]
    private static SKPaint? _shadow;

    [ThreadStatic]
    private static SKRoundRect? _round;

    [ThreadStatic]
    private static SKPathEffect? _dashes;

    /// <summary>Moves the sides of a box to the nearest borders between pixels.</summary>
    public static SKRect Snap(Painter painter, SKRect box)
    {
        var view = painter.Canvas.TotalMatrix;
        if (view.SkewX != 0 || view.SkewY != 0 || view.ScaleX <= 0 || view.ScaleY <= 0)
            return box;

        return new SKRect(
            (Nearest(box.Left * view.ScaleX + view.TransX) - view.TransX) / view.ScaleX,
            (Nearest(box.Top * view.ScaleY + view.TransY) - view.TransY) / view.ScaleY,
            (Nearest(box.Right * view.ScaleX + view.TransX) - view.TransX) / view.ScaleX,
            (Nearest(box.Bottom * view.ScaleY + view.TransY) - view.TransY) / view.ScaleY);

        // From the middle of a pixel it always goes the same way. Else a part of the screen that is painted again might not fit the rest.
        static float Nearest(float place) => MathF.Floor(place + 0.51f);
    }

    /// <summary>The same for the edge of a picture, which keeps its size in pixels wherever it stands.</summary>
    public static SKRect SnapAsPicture(Painter painter, SKRect box)
    {
        var snapped = Snap(painter, box);
        var scale = painter.Canvas.TotalMatrix;
        if (snapped != box && scale.ScaleX > 0 && scale.ScaleY > 0)
        {
            snapped.Right = snapped.Left + MathF.Round(box.Width * scale.ScaleX) / scale.ScaleX;
            snapped.Bottom = snapped.Top + MathF.Round(box.Height * scale.ScaleY) / scale.ScaleY;
        }

        return snapped;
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
            var shader = style.FillBelow is { } below ? Gradient(canvas, style.Fill, below, box.Top, box.Bottom) : null;
            Draw(canvas, box, style, 0, Brushes.Fill(shader == null ? style.Fill : Colour.White, shader));
        }

        if (style.Edge.Alpha == 0 || style.EdgeWidth <= 0)
            return;

        // Never thinner than a pixel, and always a whole number of them.
        var pixels = MathF.Max(MathF.Round(style.EdgeWidth * painter.PixelsPerUnit), 1);
        var width = painter.PixelsPerUnit > 0 ? pixels / painter.PixelsPerUnit : style.EdgeWidth;
        var line = Brushes.Line(style.Edge, width);
        line.PathEffect = style.IsDashed ? _dashes ??= SKPathEffect.CreateDash([6, 4], 0) : null;
        Draw(canvas, box, style, width / 2, line);
        line.PathEffect = null;
    }

    private static SKShader Gradient(SKCanvas canvas, Colour above, Colour below, float top, float bottom)
    {
        var rows = RowShading.CountRows(canvas, bottom - top);
        var runs = _runs ??= [];
        foreach (var run in runs)
            if (run.Top == top && run.Bottom == bottom && run.Above == above && run.Below == below && run.Rows == rows)
                return run.Shader;

        // Sizes that change all the time would fill the memory.
        if (runs.Count == KeptBrushes)
            runs.Clear();

        var shader = RowShading.Create(rows, top, bottom, [Brushes.ToSkia(above), Brushes.ToSkia(below)]);
        runs.Add(new Run(above, below, top, bottom, rows, shader));
        return shader;
    }

    private static void PaintShadow(SKCanvas canvas, SKRect box, BoxStyle style)
    {
        var colour = Brushes.ToSkia(style.Shadow.Colour);
        var isHidden = style.Fill.Alpha == byte.MaxValue
            && style.FillBelow is not { Alpha: < byte.MaxValue }
            && style.Shadow.Drop < style.Shadow.Blur;
        box.Offset(0, style.Shadow.Drop);
        if (SoftShadows.TryPaint(canvas, box, style.Radius, style.Shadow.Blur / 2, colour, isHidden))
            return;

        _shadow ??= new SKPaint { IsAntialias = true };
        _shadow.Color = colour;
        _shadow.MaskFilter = FindBlur(style.Shadow.Blur);
        canvas.DrawRoundRect(box, style.Radius, style.Radius, _shadow);
    }

    private static SKMaskFilter FindBlur(float width)
    {
        var blurs = _blurs ??= [];
        foreach (var blur in blurs)
            if (blur.Width == width)
                return blur.Filter;

        var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width / 2);
        blurs.Add(new Blur(width, filter));
        return filter;
    }

    private static void Draw(SKCanvas canvas, SKRect box, BoxStyle style, float inset, SKPaint brush)
    {
        box.Inflate(-inset, -inset);
        var radius = MathF.Max(MathF.Min(style.Radius, MathF.Min(box.Width, box.Height) / 2) - inset, 0);
        if ((style.RadiusBelow ?? style.RadiusTopLeft) is not null)
        {
            _round ??= new SKRoundRect();
            var lower = MathF.Max((style.RadiusBelow ?? radius) - inset, 0);
            var first = MathF.Max((style.RadiusTopLeft ?? radius) - inset, 0);
            _round.SetRectRadii(box, [new(first, first), new(radius, radius), new(lower, lower), new(lower, lower)]);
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

    private sealed record Blur(float Width, SKMaskFilter Filter);

    private sealed record Run(Colour Above, Colour Below, float Top, float Bottom, int Rows, SKShader Shader);
}
