using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Widgets;

/// <summary>A portrait that fades into the background below.</summary>
public sealed class FadedPortrait : Widget
{
    private static readonly SKColor[] Mask = [SKColors.Black, SKColors.Black, SKColors.Transparent];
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
        using var corners = new SKRoundRect(place, Theme.PanelRadius);
        canvas.ClipRoundRect(corners, antialias: true);
        Draw(canvas, look.Portrait, place);
    }

    /// <summary>Draws a portrait whose lower end fades.</summary>
    public static void Draw(SKCanvas canvas, Picture portrait, SKRect place)
    {
        PictureLibrary.Find(portrait)?.Draw(canvas, place, Colour.White);

        using var foot = SKShader.CreateLinearGradient(
            new SKPoint(0, place.Top), new SKPoint(0, place.Bottom), Mask, Foot, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = foot };
        canvas.DrawRect(place, paint);
    }

    private readonly record struct Look(Picture Portrait);
}
