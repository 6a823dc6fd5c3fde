using SkiaSharp;

namespace Desktop;

/// <summary>The mark of the game: a globe of golden meridians.</summary>
internal static class Globe
{
    public static void Draw(SKCanvas canvas, SKSizeI size)
    {
        canvas.Clear(new SKColor(0x0E, 0x1B, 0x2A));
        var radius = Math.Min(size.Width, size.Height) * 0.3f;
        using var line = new SKPaint { Color = new SKColor(0xE8, 0xB3, 0x4B), IsAntialias = true, IsStroke = true, StrokeWidth = radius / 60 };
        canvas.Translate(size.Width / 2f, size.Height / 2f);
        for (var i = 0; i <= 4; i++)
            canvas.DrawOval(0, 0, radius * MathF.Sin(i * MathF.PI / 8), radius, line);
        for (var i = -3; i <= 3; i++)
        {
            var (half, height) = MathF.SinCos(i * MathF.PI / 8);
            canvas.DrawLine(-radius * height, radius * half, radius * height, radius * half, line);
        }

        canvas.ResetMatrix();
    }
}
