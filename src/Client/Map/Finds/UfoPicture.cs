using System.Numerics;
using Client.Map.Battles;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Finds;

/// <summary>A flying saucer from the side: a dome, a disc, lights around it, and a glow below.</summary>
public sealed class UfoPicture : Widget
{
    private const float DrawnWidth = 320;
    private const float DrawnHeight = 200;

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

    // Sparks fly far.
    public override SKRect PaintBounds => Burst > 0 ? SKRect.Inflate(base.PaintBounds, Size.X, Size.X) : base.PaintBounds;

    protected override void Paint(Painter painter)
    {
        painter.Canvas.Save();
        painter.Canvas.Scale(Size.X / DrawnWidth, Size.Y / DrawnHeight);
        if (Burst > 0)
            BattleFigures.Explosion(painter.Canvas, new Vector2(DrawnWidth, DrawnHeight) / 2, DrawnWidth * 0.6f, kind: 1, Burst);

        for (var i = 0; i < Parts.Length && Burst == 0; i++)
            painter.Canvas.DrawPath(Parts[i].Shape, Brushes.Fill(Parts[i].Colour));

        painter.Canvas.Restore();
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
