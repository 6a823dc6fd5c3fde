/*
 * Draws a launcher as flat shapes in a fixed space of 160 by 96, which Paint scales to the size of
 * the widget. Paint picks the submarine or the truck, mirrors it if it is to face left, and adds
 * the flag of a submarine once the mirroring is undone. The shapes are laid over each other from
 * back to front, so the order of the drawing calls decides which edges are hidden.
 */
using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>What fires the missiles of a strike, from the side: a submarine that has surfaced, or a truck with raised tubes.</summary>
internal sealed class LauncherPicture : Widget
{
    /// <summary>
    /// All coordinates below are in this space. At the size of 120 by 72 both axes shrink by 0.75,
    /// so circles stay round; another ratio of width to height would squash them.
    /// </summary>
    private const float DrawnWidth = 160;
    private const float DrawnHeight = 96;
    private const float Wave = 20;

    private static readonly Colour Iron = Colour.Parse("#2A3445");
    private static readonly Colour Foam = Colour.Parse("#BFE3F2");
    private static readonly Colour Glass = Colour.Parse("#D8F1FB");

    /// <summary>
    /// The shapes look to the right, and only the mirroring in Paint turns them.
    /// </summary>
    private static readonly SKPath Hull =
        SKPath.ParseSvgPathData("M4 40L18 40L28 52H122Q148 52 156 66Q148 82 122 82H30Q10 80 6 64Z");
    private static readonly SKPath Tower = SKPath.ParseSvgPathData("M58 53L64 26H92L100 53Z");
    private static readonly SKPath Tubes = SKPath.ParseSvgPathData("M18 42L98 4L110 28L32 66Z");
    private static readonly SKPath Cab = SKPath.ParseSvgPathData("M112 38H134Q142 39 146 56L150 60V76H112Z");
    private static readonly SKPath Window = SKPath.ParseSvgPathData("M122 44H133Q137 46 139 56H122Z");

    /// <summary>Places along a submarine that should lie on water, in units of the screen from its middle.</summary>
    public static readonly Vector2[] Keel =
    [
        new(-52, 0), new(-26, 0), new(0, 0), new(26, 0), new(52, 0),
        new(-52, -24), new(-26, -24), new(0, -24), new(26, -24), new(52, -24),
    ];

    private readonly bool _isAtSea;
    private readonly bool _isToLeft;
    private readonly Colour _colour;
    private readonly Drawing? _flag;

    /// <param name="colour">That of its owner. It is a little lighter, since his land has the same.</param>
    public LauncherPicture(bool isAtSea, bool isToLeft, Colour colour, Drawing? flag)
    {
        (_isAtSea, _isToLeft, _colour, _flag) = (isAtSea, isToLeft, colour.Towards(Colour.White, 0.3f), flag);
        (Width, Height) = (120, 72);
    }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Scale(Size.X / DrawnWidth, Size.Y / DrawnHeight);
        // The inner state holds only the mirroring. Restoring it keeps the scale for the flag, and
        // the last restore undoes that too.
        canvas.Save();
        if (_isToLeft)
            canvas.Scale(-1, 1, DrawnWidth / 2, 0);

        if (_isAtSea)
            PaintSubmarine(canvas);
        else
            PaintTruck(canvas);

        canvas.Restore();

        // It flies behind the tower, and flags are never mirrored.
        if (_isAtSea && _flag is not null)
        {
            // Mirroring takes x to 160 - x, so 68 becomes 92 by hand here. The flag trails away
            // from the bow: it spans 41 to 68 when facing right, and 92 to 119 when facing left.
            var pole = _isToLeft ? 92 : 68;
            canvas.DrawLine(pole, 27, pole, 2, Brushes.Line(Iron, 3, SKStrokeCap.Round));
            _flag.Draw(canvas, SKRect.Create(_isToLeft ? pole : pole - 27, 2, 27, 18), Colour.White);
        }

        canvas.Restore();
    }

    private void PaintSubmarine(SKCanvas canvas)
    {
        canvas.DrawOval(80, 80, 80, 14, Brushes.Fill(Foam.WithOpacity(0.25f)));
        // The hull comes second, as its deck at 52 covers the foot of the tower at 53.
        Part(canvas, Tower, _colour);
        Part(canvas, Hull, _colour);
        canvas.DrawLine(86, 26, 86, 12, Brushes.Line(Iron, 4, SKStrokeCap.Round));
        canvas.DrawLine(86, 12, 93, 12, Brushes.Line(Iron, 4, SKStrokeCap.Round));
        for (var window = 108; window <= 136; window += 14)
            canvas.DrawCircle(window, 64, 3.5f, Brushes.Fill(Glass));

        // The sea washes over its lower half.
        for (var wave = 0f; wave < DrawnWidth; wave += Wave)
            canvas.DrawArc(SKRect.Create(wave, 70, Wave, 14), 0, 180, useCenter: false, Brushes.Line(Foam, 4, SKStrokeCap.Round));
    }

    private void PaintTruck(SKCanvas canvas)
    {
        canvas.DrawOval(80, 88, 78, 9, Brushes.Fill(Theme.Veil.WithOpacity(0.38f)));
        // The struts come before the tubes and the chassis, which cover their ends.
        canvas.DrawLine(74, 68, 74, 34, Brushes.Line(Iron, 8));
        canvas.DrawLine(28, 68, 28, 56, Brushes.Line(Iron, 8));
        Part(canvas, Tubes, _colour);
        canvas.DrawLine(23, 50, 102, 12, Brushes.Line(Iron, 3));
        canvas.DrawLine(28, 58, 106, 20, Brushes.Line(Iron, 3));
        Part(canvas, Cab, _colour);
        canvas.DrawPath(Window, Brushes.Fill(Glass));
        canvas.DrawRoundRect(8, 66, 142, 12, 3, 3, Brushes.Fill(Iron));
        // Five wheels, from 24 to 132 in steps of 27.
        for (var wheel = 24; wheel <= 132; wheel += 27)
        {
            canvas.DrawCircle(wheel, 80, 11, Brushes.Fill(Iron));
            canvas.DrawCircle(wheel, 80, 4.5f, Brushes.Fill(_colour));
        }
    }

    private static void Part(SKCanvas canvas, SKPath shape, Colour colour)
    {
        canvas.DrawPath(shape, Brushes.Fill(colour));
        // The outline follows the fill, which would otherwise cover the inner half of its width.
        canvas.DrawPath(shape, Brushes.Line(Iron, 3));
    }
}
