using System.Numerics;
using Client.Map.Battles;
using Engine.Display;
using Engine.Motion;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Finds;

/// <summary>
/// A flying saucer from the side: a dome, a disc, lights around it, and a glow below. After a crash it darts off, and leaves a suitcase.
/// </summary>
public sealed class UfoPicture : Widget
{
    private const float DrawnWidth = 320;
    private const float DrawnHeight = 200;

    /// <summary>The share of its explosion after which the fire covers it.</summary>
    private const float Covered = 0.15f;

    /// <summary>The share of its escape in which it rises out of the smoke, swaying.</summary>
    private const float Rise = 0.45f;
    private const float RiseHeight = 110;

    /// <summary>Where it is at the end of its escape, far beyond the view, and the length of the light behind it.</summary>
    private static readonly Vector2 Space = new(2600, -3400);
    private const float Streak = 900;

    private static readonly Vector2 Middle = new Vector2(DrawnWidth, DrawnHeight) / 2;
    private static readonly Colour Light = Colour.Parse("#D8F1FB");
    private static readonly Colour Leather = Colour.Parse("#B5713C");
    private static readonly Colour Strap = Colour.Parse("#E8B54A");

    private static readonly (SKPath Shape, Colour Colour)[] Parts =
    [
        Part("M104 86C104 38 128 12 160 12C192 12 216 38 216 86Z", "#6FB9DE"),
        Part("M122 74C124 46 136 30 152 27C140 42 136 56 136 76Z", "#D8F1FB"),
        Part("M112 150C124 176 140 186 160 186C180 186 196 176 208 150Z", "#E8B54A"),
        Part("M10 114C10 84 76 68 160 68C244 68 310 84 310 114C310 144 244 162 160 162C76 162 10 144 10 114Z", "#5D6E86"),
        Part("M10 108C10 82 76 68 160 68C244 68 310 82 310 108C310 130 244 142 160 142C76 142 10 130 10 108Z", "#C3CFDD"),
        Part("M92 82C110 93 136 97 160 97C184 97 210 93 228 82C206 74 184 70 160 70C136 70 114 74 92 82Z", "#8798B0"),
        .. Lights("#E2685F", (50, 110), (160, 124), (270, 110)),
        .. Lights("#F0C265", (102, 121), (218, 121)),
    ];

    public UfoPicture() => (Width, Height) = (96, 60);

    /// <summary>How much of its explosion is over, from 0 to 1. At 0 it is still whole.</summary>
    public float Burst { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How much of its escape after the explosion is over, from 0 to 1.</summary>
    public float Escape { get; set { if (field != value) { field = value; Redraw(); } } }

    public override SKRect PaintBounds
    {
        get
        {
            if (Burst == 0)
                return base.PaintBounds;

            // Sparks fly far.
            var bounds = SKRect.Inflate(base.PaintBounds, Size.X, Size.X);
            if (Escape is > 0 and < 1)
            {
                var flown = Flown * Size.X / DrawnWidth;
                bounds.Union(SKRect.Create(bounds.Left + flown.X, bounds.Top + flown.Y, bounds.Width, bounds.Height));
            }

            return bounds;
        }
    }

    /// <summary>How far it has come from the place of its crash.</summary>
    private Vector2 Flown =>
        new Vector2(0, -RiseHeight * Ease.OutQuad.At(Math.Min(Escape / Rise, 1)))
        + Space * MathF.Pow(Math.Max(Escape - Rise, 0) / (1 - Rise), 3);

    protected override void Paint(Painter painter)
    {
        painter.Canvas.Save();
        painter.Canvas.Scale(Size.X / DrawnWidth, Size.Y / DrawnHeight);
        if (Burst > 0)
        {
            if (Burst < Covered)
                PaintSaucer(painter.Canvas);
            else
                PaintSuitcase(painter.Canvas);

            BattleFigures.Explosion(painter.Canvas, Middle, DrawnWidth * 0.6f, kind: 1, Burst);
        }

        if (Escape > 0)
            TakeOff(painter.Canvas);

        if (Burst == 0 || Escape is > 0 and < 1)
            PaintSaucer(painter.Canvas);

        painter.Canvas.Restore();
    }

    private static void PaintSaucer(SKCanvas canvas)
    {
        foreach (var (shape, colour) in Parts)
            canvas.DrawPath(shape, Brushes.Fill(colour));
    }

    /// <summary>Moves on to where it is, and paints the light behind it.</summary>
    private void TakeOff(SKCanvas canvas)
    {
        var (flown, way) = (Middle + Flown, Vector2.Normalize(Space));
        if (Escape is > Rise and < 1)
        {
            for (var width = 70; width > 0; width -= 22)
            {
                var tail = flown - way * Math.Min(Vector2.Distance(flown, Middle), Streak);
                canvas.DrawLine(tail.X, tail.Y, flown.X, flown.Y, Brushes.Line(Light.WithOpacity(0.3f), width, SKStrokeCap.Round));
            }
        }

        canvas.Translate(flown.X, flown.Y);
        canvas.RotateDegrees(Escape < Rise ? 14 * MathF.Sin(Escape / Rise * MathF.Tau) : 20);
        canvas.Translate(-Middle.X, -Middle.Y);
    }

    private static void PaintSuitcase(SKCanvas canvas)
    {
        canvas.DrawOval(160, 172, 72, 14, Brushes.Fill(Theme.Veil.WithOpacity(0.4f)));
        canvas.DrawRoundRect(136, 74, 48, 30, 10, 10, Brushes.Line(Theme.Border, 10));
        canvas.DrawRoundRect(100, 92, 120, 80, 12, 12, Brushes.Fill(Leather));
        canvas.DrawRect(118, 92, 14, 80, Brushes.Fill(Strap));
        canvas.DrawRect(188, 92, 14, 80, Brushes.Fill(Strap));
        canvas.DrawRoundRect(100, 92, 120, 80, 12, 12, Brushes.Line(Theme.Border, 7));
    }

    private static (SKPath Shape, Colour Colour) Part(string shape, string colour) =>
        (SKPath.ParseSvgPathData(shape), Colour.Parse(colour));

    private static IEnumerable<(SKPath Shape, Colour Colour)> Lights(string colour, params (float X, float Y)[] places)
    {
        foreach (var (x, y) in places)
        {
            var light = new SKPath();
            light.AddCircle(x, y, 9);
            yield return (light, Colour.Parse(colour));
        }
    }
}
