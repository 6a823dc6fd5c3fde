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

    /// <summary>How much of the picture has dissolved into the light, from 0 to 1.</summary>
    public const string Dissolved = "_FullGlowDissolveFade";

    private const float Width = 12;

    public Colour Colour { get; set; } = Theme.Gold;

    public override float Reach => Width * 2 + (Image?.Size.X ?? 0) * MathF.Max(Number(Growth), 0) / 2;

    protected internal override void Paint(Painter painter, SKRect place, Drawing drawing, Colour tint, float radius)
    {
        var growth = Number(Growth) / 2;
        place.Inflate(place.Width * growth, place.Height * growth);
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
