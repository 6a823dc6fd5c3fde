using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Toolbox.Widgets;

/// <summary>A band of light that runs over a picture.</summary>
public sealed class Shine : PictureEffect
{
    /// <summary>Where the band is: 0 before the picture, 1 behind it.</summary>
    public const string Way = "_ShineWay";

    private const float BandWidth = 0.3f;

    [ThreadStatic]
    private static SKPaint? _light;

    protected internal override void Paint(Painter painter, SKRect place, Drawing drawing, Colour tint, float radius)
    {
        var way = Number(Way);
        if (way is <= 0 or >= 1)
        {
            drawing.Draw(painter.Canvas, place, tint, radius);
            return;
        }

        var canvas = painter.Canvas;
        canvas.SaveLayer(place, null);
        drawing.Draw(canvas, place, tint, radius);

        var band = place.Width * BandWidth;
        var at = place.Left - band + (place.Width + 2 * band) * way;
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(at - band, place.Top),
            new SKPoint(at + band, place.Top + band),
            [SKColors.Transparent, SKColors.White.WithAlpha(170), SKColors.Transparent],
            SKShaderTileMode.Clamp);
        _light ??= new SKPaint { BlendMode = SKBlendMode.SrcATop };
        _light.Shader = shader;
        canvas.DrawRect(place, _light);
        canvas.Restore();
    }
}
