using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// Colours that only change from top to bottom. Worked out once for each row, they fill a box in a fraction of the time that a gradient
/// takes.
/// </summary>
public static class RowShading
{
    /// <returns>How many rows of pixels are so high, or 0 where they don't lie level.</returns>
    public static int CountRows(SKCanvas canvas, float height)
    {
        var view = canvas.TotalMatrix;
        return view is { SkewX: 0, SkewY: 0, ScaleY: > 0 } ? Math.Max((int)MathF.Round(height * view.ScaleY), 1) : 0;
    }

    /// <param name="rows">As <see cref="CountRows"/> tells. Another number asks for a new shader.</param>
    /// <param name="places">Of the colours, from 0 to 1. Without them, they share the way evenly.</param>
    public static SKShader Create(int rows, float top, float bottom, SKColor[] colours, float[]? places = null)
    {
        var gradient = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), colours, places, SKShaderTileMode.Clamp);
        if (rows <= 0 || bottom <= top)
            return gradient;

        var toRows = SKMatrix.CreateScale(1, rows / (bottom - top)).PreConcat(SKMatrix.CreateTranslation(0, -top));
        using var surface = SKSurface.Create(new SKImageInfo(1, rows));
        using var brush = new SKPaint { Shader = gradient };
        surface.Canvas.SetMatrix(toRows);
        surface.Canvas.DrawPaint(brush);
        using var picture = surface.Snapshot();
        gradient.Dispose();
        return picture.ToShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Nearest), toRows.Invert());
    }
}
