using Engine.Display;
using Engine.Widgets;
using SkiaSharp;

namespace Client;

/// <summary>The mark of the game: a globe of golden meridians.</summary>
public sealed class Globe : Widget
{
    private static readonly SKPaint Night = new() { Color = new SKColor(0x0E, 0x1B, 0x2A) };
    private static readonly SKPaint Gold = new() { Color = new SKColor(0xE8, 0xB3, 0x4B), IsAntialias = true, IsStroke = true, StrokeWidth = 5 };

    public override bool IsOpaque => true;

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        canvas.DrawRect(0, 0, Size.X, Size.Y, Night);
        canvas.Translate(Size.X / 2, Size.Y / 2);
        var radius = Math.Min(Size.X, Size.Y) * 0.3f;
        for (var i = 0; i <= 4; i++)
            canvas.DrawOval(0, 0, radius * MathF.Sin(i * MathF.PI / 8), radius, Gold);

        for (var i = -3; i <= 3; i++)
        {
            var (half, height) = MathF.SinCos(i * MathF.PI / 8);
            canvas.DrawLine(-radius * height, radius * half, radius * height, radius * half, Gold);
        }
    }
}
