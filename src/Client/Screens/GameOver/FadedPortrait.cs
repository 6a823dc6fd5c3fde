using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Screens.GameOver;

/// <summary>A portrait without a frame: its edges fade into the background.</summary>
public sealed class FadedPortrait : Widget
{
    private static readonly SKColor[] Mask = [SKColors.Black, SKColors.Black, SKColors.Transparent];
    private static readonly float[] Halo = [0, 0.5f, 1];
    private static readonly float[] Foot = [0, 0.72f, 0.98f];

    private readonly PaintedInBackground<Look> _portrait;

    public FadedPortrait() => _portrait = new(this, Compose) { IsSharp = true };

    public Picture? Picture { get; set { if (field != value) { field = value; Redraw(); } } }

    public override bool IsComplete => _portrait.IsDone;

    protected override void Paint(Painter painter)
    {
        if (Picture is { } picture)
            _portrait.Paint(painter, SKRect.Create(Size.X, Size.Y), new Look(picture));
    }

    private static void Compose(SKCanvas canvas, SKSize size, Look look)
    {
        var place = SKRect.Create(size);
        PictureLibrary.Find(look.Portrait)?.Draw(canvas, place, Colour.White);

        // An oval, as high as the picture and a half.
        var oval = SKMatrix.CreateScale(1, size.Height * 0.62f / (size.Width / 2), size.Width / 2, size.Height * 0.62f);
        using var halo = SKShader.CreateRadialGradient(
            new SKPoint(size.Width / 2, size.Height * 0.62f), size.Width / 2, Mask, Halo, SKShaderTileMode.Clamp, oval);
        using var foot = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), Mask, Foot, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstIn };
        foreach (var fade in (SKShader[])[halo, foot])
        {
            paint.Shader = fade;
            canvas.DrawRect(place, paint);
        }
    }

    private readonly record struct Look(Picture Portrait);
}
