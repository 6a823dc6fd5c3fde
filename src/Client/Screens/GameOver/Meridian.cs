using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Screens.GameOver;

/// <summary>A line of light from pole to pole through the player's capital, down to the words below the map.</summary>
public sealed class Meridian : Widget
{
    private const float Glow = 52;

    private static readonly SKColor[] Above = [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(0xB0)];
    private static readonly SKColor[] Below = [SKColors.White.WithAlpha(0xB0), SKColors.White.WithAlpha(0x48), SKColors.White.WithAlpha(0xD0)];
    private static readonly SKColor[] Light = [SKColors.White.WithAlpha(0x88), SKColors.White.WithAlpha(0x30), SKColors.White.WithAlpha(0)];

    /// <summary>On the screen, counted from the lower left corner.</summary>
    public Vector2 Capital { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Where the words begin, counted from the lower edge.</summary>
    public float End { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Of the player.</summary>
    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How much of it is seen, from 0 to 1. It grows from the capital.</summary>
    public float Grown { get; set { if (field != value) { field = value; Redraw(); } } }

    protected override void Paint(Painter painter)
    {
        if (Grown == 0)
            return;

        var (x, y) = (MathF.Round(Capital.X), Size.Y - Capital.Y);
        DrawLine(painter.Canvas, x, 0, y, y * (1 - Grown), y, Above);
        DrawLine(painter.Canvas, x, y, Size.Y - End, y, float.Lerp(y, Size.Y - End, Grown), Below);

        using var paint = new SKPaint { IsAntialias = true };
        using (var light = SKShader.CreateRadialGradient(new SKPoint(x, y), Glow, Light, SKShaderTileMode.Clamp))
        {
            paint.Shader = light;
            painter.Canvas.DrawCircle(x, y, Glow * Grown, paint);
        }

        paint.Shader = null;
        paint.Color = SKColors.White;
        painter.Canvas.DrawCircle(x, y, 10 * Grown, paint);
        paint.Color = new SKColor(Colour.Red, Colour.Green, Colour.Blue);
        painter.Canvas.DrawCircle(x, y, 6 * Grown, paint);
    }

    private static void DrawLine(SKCanvas canvas, float x, float begin, float end, float top, float bottom, SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(new SKPoint(x, begin), new SKPoint(x, end), colours, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(SKRect.Create(x - 1, top, 2, bottom - top), paint);
    }
}

/// <summary>Darkens the map where the words stand, and takes every click that no button wants.</summary>
internal sealed class EndShade : Widget, IPressTarget
{
    private static readonly SKColor Dark = new(0x08, 0x12, 0x20);
    private static readonly SKColor[] Colours = [Dark.WithAlpha(0), Dark.WithAlpha(0xE0), Dark];
    private static readonly float[] PlacesOfWin = [0, 0.26f, 1];
    private static readonly float[] PlacesOfLoss = [0, 0.46f, 1];

    private readonly PaintedAside<bool> _night;

    public EndShade() => (CatchesPointer, _night) = (true, new(this, Compose));

    public event Action? OnClick;

    public bool IsWin { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How far the night has come, from 0 to 1. It fades by itself: an opacity would need a layer as large as the window, in each of its frames.</summary>
    public float Fallen { get; set { if (field != value) { field = value; Redraw(); } } }

    void IPressTarget.Clicked(Pointer pointer) => OnClick?.Invoke();

    public override bool IsComplete => _night.IsDone;

    // After a defeat the night comes higher up.
    protected override void Paint(Painter painter) =>
        _night.Paint(painter, new SKRect(0, MathF.Round(Size.Y * (IsWin ? 0.66f : 0.48f)), Size.X, Size.Y), IsWin, Brushes.Tint(Colour.White.WithOpacity(Fallen)));

    private static void Compose(SKCanvas canvas, SKSize size, bool isWin)
    {
        using var paint = new SKPaint { IsDither = true };
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height), Colours, isWin ? PlacesOfWin : PlacesOfLoss, SKShaderTileMode.Clamp);
        canvas.DrawRect(SKRect.Create(size), paint);
    }
}
