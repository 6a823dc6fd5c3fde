using SkiaSharp;

namespace Client.Map.Input;

/// <summary>The game's own cursors. Small ones point with their top left corner, as the desktop's arrow does.</summary>
public static class CursorPictures
{
    private const int Side = 32;
    private const int LargeSide = 64;
    private const float Edge = 1.3f;

    private static readonly SKColor Light = new(0xF7, 0xF8, 0xFA);
    private static readonly SKColor Dark = new(0x14, 0x1D, 0x2A);
    private static readonly SKColor Gold = new(0xF2, 0xC1, 0x4E);

    private static readonly Lazy<SKImage> FlagPicture = new(() => Draw(Side, DrawFlag));
    private static readonly Lazy<SKImage> HandPicture = new(() => Draw(Side, DrawHand));
    private static readonly Lazy<SKImage> MovementPicture = new(() => Draw(LargeSide, DrawMovement));
    private static readonly Lazy<SKImage> TargetPicture = new(() => Draw(LargeSide, DrawTarget));

    /// <summary>An arrow with a flag, over a country that can be visited.</summary>
    public static SKImage Country => FlagPicture.Value;

    /// <summary>A pointing hand, for everything that can be pressed.</summary>
    public static SKImage Control => HandPicture.Value;

    /// <summary>An arrow that points down, for the target of a journey. Its hot spot is the middle of its lower edge.</summary>
    public static SKImage Movement => MovementPicture.Value;

    /// <summary>Cross-hairs for a target. The hot spot is in the middle.</summary>
    public static SKImage Target => TargetPicture.Value;

    private static SKImage Draw(int side, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        using var shadow = SKImageFilter.CreateDropShadow(0.6f, 1.2f, 0.9f, 0.9f, SKColors.Black.WithAlpha(110));
        using var layer = new SKPaint { ImageFilter = shadow };
        surface.Canvas.SaveLayer(layer);
        draw(surface.Canvas);
        surface.Canvas.Restore();
        return surface.Snapshot();
    }

    private static void DrawFlag(SKCanvas canvas)
    {
        using var flag = SKPath.ParseSvgPathData("M19 13 C21.2 11.6 23.2 14.6 28 12.8 L28 19.6 C23.2 21.4 21.2 18.4 19 19.8 Z");
        using var pole = SKPath.ParseSvgPathData("M17 12 L19 12 L19 27 L17 27 Z");
        Fill(canvas, flag, Gold);
        Fill(canvas, pole, Light);
        using var arrow = SKPath.ParseSvgPathData("M1 1 L1 18.6 L5.2 14.9 L8 21.2 L11.2 19.8 L8.4 13.7 L14 13.4 Z");
        Fill(canvas, arrow, Light);
    }

    private static void DrawHand(SKCanvas canvas)
    {
        canvas.Translate(2.4f, 2.4f);
        canvas.RotateDegrees(-32);

        // The tip of the finger is the origin, and the hand lies below it.
        using var hand = new SKPath();
        Add(hand, -2, -1.2f, 4, 16);
        Add(hand, 1.9f, 7.2f, 3.9f, 10);
        Add(hand, 5.6f, 8.2f, 3.8f, 9);
        Add(hand, 9.2f, 9.6f, 3.4f, 8);
        Add(hand, -2, 11.4f, 14.6f, 12, round: 4.6f);
        using var thumb = new SKPath();
        Add(thumb, -2, -5, 4, 10);
        thumb.Transform(SKMatrix.CreateRotationDegrees(-38).PostConcat(SKMatrix.CreateTranslation(-3.1f, 14.6f)));
        using var whole = hand.Simplify().Op(thumb, SKPathOp.Union);
        Fill(canvas, whole, Light);

        using var folds = SKPath.ParseSvgPathData("M2 10.4 L2 14.6 M5.7 10.8 L5.7 14.6 M9.3 11.8 L9.3 14.6");
        using var line = new SKPaint
        {
            Color = Dark.WithAlpha(150),
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 0.9f,
            StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(folds, line);

        static void Add(SKPath path, float x, float y, float width, float height, float round = 1.95f) =>
            path.AddRoundRect(SKRect.Create(x, y, width, height), round, round);
    }

    private static void DrawMovement(SKCanvas canvas)
    {
        using var ground = new SKPath { FillType = SKPathFillType.EvenOdd };
        ground.AddOval(SKRect.Create(20, 53, 24, 9));
        ground.AddOval(SKRect.Create(23, 55, 18, 5));
        using var arrow = SKPath.ParseSvgPathData("M32 59 L21.5 46.5 L28.5 46.5 L28.5 32 L35.5 32 L35.5 46.5 L42.5 46.5 Z");
        Fill(canvas, ground, Gold);
        Fill(canvas, arrow, Light);
    }

    private static void DrawTarget(SKCanvas canvas)
    {
        using var ring = new SKPath { FillType = SKPathFillType.EvenOdd };
        ring.AddCircle(32, 32, 12.5f);
        ring.AddCircle(32, 32, 10);
        using var hairs =
            SKPath.ParseSvgPathData(
                "M31 14 L33 14 L33 25 L31 25 Z M31 39 L33 39 L33 50 L31 50 Z M14 31 L25 31 L25 33 L14 33 Z M39 31 L50 31 L50 33 L39 33 Z");
        using var sight = ring.Op(hairs, SKPathOp.Union);
        using var point = new SKPath();
        point.AddCircle(32, 32, 1.8f);
        Fill(canvas, sight, Light);
        Fill(canvas, point, Gold);
    }

    private static void Fill(SKCanvas canvas, SKPath shape, SKColor colour)
    {
        using var edge = new SKPaint
        {
            Color = Dark,
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = Edge * 2,
            StrokeJoin = SKStrokeJoin.Round,
        };
        using var inside = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(shape, edge);
        canvas.DrawPath(shape, inside);
    }
}
