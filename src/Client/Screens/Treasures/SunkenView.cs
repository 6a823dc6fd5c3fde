using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Screens.Treasures;

/// <summary>A submarine above a strongbox on the ground of the sea. The picture fades into the card below.</summary>
public sealed class SunkenView : Widget
{
    public const float SeaHeight = 250;

    private const float DrawnWidth = 1040;

    private static readonly SKPath Rays =
        SKPath.ParseSvgPathData("M180 0h70L120 250H-20zM420 0h40L400 250H280zM640 0h90L700 250H560zM900 0h50l30 250H860z");
    private static readonly SKPath FarGround =
        SKPath.ParseSvgPathData("M0 196C140 160 250 200 380 188S640 214 760 178s200-6 280-22V250H0z");
    private static readonly SKPath NearGround = SKPath.ParseSvgPathData("M0 226c180-26 320 10 520-6s360-40 520-20v50H0z");
    private static readonly (float X, float Y, float Radius)[] Bubbles = [(812, 92, 4), (824, 72, 6), (816, 48, 3.5f), (830, 30, 5)];
    private static readonly Colour Weed = Colour.Parse("#0B2538");

    private readonly PaintedInBackground<bool> _sea;

    public SunkenView()
    {
        _sea = new(this, (canvas, size, _) => Compose(canvas, size));
        Add(Thing("icons/submarine", 470, 16, 150, Colour.Parse("#0A2233")));
        Add(Thing("icons/strongbox", 760, 104, 78, Colour.Parse("#F3DDA8")));
        Add(Thing("icons/coral", 880, 112, 84, Weed));
        Add(Thing("icons/coral", 680, 138, 52, Weed));
    }

    public override bool IsComplete => _sea.IsDone;

    protected override void Paint(Painter painter) => _sea.Paint(painter, SKRect.Create(Size.X, Size.Y), look: true);

    private static void Compose(SKCanvas canvas, SKSize size)
    {
        using var corners = new SKRoundRect();
        var corner = new SKPoint(17, 17);
        corners.SetRectRadii(SKRect.Create(size), [corner, corner, default, default]);
        canvas.ClipRoundRect(corners, antialias: true);
        canvas.Save();
        canvas.Scale(size.Width / DrawnWidth, 1);

        Fill([new(0x2F, 0x7A, 0x94), new(0x17, 0x50, 0x6E), new(0x0F, 0x2F, 0x49)], [0, 0.5f, 1]);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7))
        using (var light = new SKPaint { IsAntialias = true, Color = new SKColor(0xBF, 0xEA, 0xF2, 33), MaskFilter = soft })
            canvas.DrawPath(Rays, light);

        canvas.DrawPath(FarGround, Brushes.Fill(Colour.Parse("#0D3047")));
        canvas.DrawPath(NearGround, Brushes.Fill(Weed));

        // Bubbles and glow belong to the strongbox, which stays in its place however wide the sea is.
        canvas.Restore();
        foreach (var (x, y, radius) in Bubbles)
            canvas.DrawCircle(x, y, radius, Brushes.Fill(Colour.Parse("#D5F3F780")));

        using (var glow = SKShader.CreateRadialGradient(
            new SKPoint(799, 143), 75, [new SKColor(0xFF, 0xE2, 0xA0, 0x70), new SKColor(0xFF, 0xE2, 0xA0, 0)], SKShaderTileMode.Clamp))
            canvas.DrawCircle(799, 143, 75, Brushes.Fill(Colour.White, glow));

        var card = new SKColor(0x12, 0x1A, 0x26);
        Fill([card.WithAlpha(0), card], [0.45f, 1]);

        void Fill(SKColor[] colours, float[] places)
        {
            using var shader = SKShader.CreateLinearGradient(default, new SKPoint(0, SeaHeight), colours, places, SKShaderTileMode.Clamp);
            canvas.DrawRect(0, 0, DrawnWidth, SeaHeight, Brushes.Fill(Colour.White, shader));
        }
    }

    private static Image Thing(string icon, float left, float top, float size, Colour colour) => new()
    {
        Picture = new Picture(icon),
        Width = size,
        Height = size,
        Tint = colour,
        Anchors = Anchors.TopLeft,
        Offset = new Vector2(left, -top),
    };
}
