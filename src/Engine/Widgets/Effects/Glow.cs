using System.Numerics;
using Engine.Display;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A light around a picture, and its growing and fading.</summary>
public sealed class Glow : PictureEffect
{
    /// <summary>How strongly it glows, from 0 to 1.</summary>
    public const string Strength = "_Glow";

    /// <summary>How much bigger than normal the picture is; 0 is normal, 1 is twice as big.</summary>
    public const string Growth = "_Growth";

    /// <summary>A vector: width and height of the picture, where (1, 1) is normal. From (0, 0) on it grows out of its middle.</summary>
    public const string Size = "_UVScaleScale";

    /// <summary>How much of the picture has dissolved into the light, from 0 to 1.</summary>
    public const string Dissolved = "_FullGlowDissolveFade";

    private const float Width = 12;

    public Colour Colour { get; set; } = Theme.Gold;

    public override float Reach => Width * 2 + (Image?.Size.X ?? 0) * MathF.Max(Scale.X - 1, 0) / 2;

    private Vector2 Scale => (Vector(Size) ?? Vector2.One) * (1 + Number(Growth));

    protected internal override void Paint(Painter painter, SKRect place, Drawing drawing, Colour tint, float radius)
    {
        var growth = (Scale - Vector2.One) / 2;
        place.Inflate(place.Width * growth.X, place.Height * growth.Y);
        if (place.Width <= 0 || place.Height <= 0)
            return;

        var dissolved = Math.Clamp(Number(Dissolved), 0, 1);
        var strength = Math.Max(Number(Strength), MathF.Sin(dissolved * MathF.PI));
        if (strength > 0.01f)
        {
            using var light = new SKPaint
            {
                ImageFilter = SKImageFilter.CreateDropShadowOnly(0, 0, Width / 2, Width / 2, Brushes.ToSkia(Colour.WithOpacity(strength))),
            };
            painter.Canvas.SaveLayer(light);
            drawing.Draw(painter.Canvas, place, Colour.White, radius);
            painter.Canvas.Restore();
        }

        drawing.Draw(painter.Canvas, place, tint.WithOpacity(tint.Alpha / 255f * (1 - dissolved)), radius);
    }
}
