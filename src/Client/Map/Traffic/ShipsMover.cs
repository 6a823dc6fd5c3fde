/*
 * Supplies the ships of the map's traffic and the routes that they take. FindRoute picks one of
 * the fixed lanes and a direction at random, and Create makes the ship. A ship keeps the angle of
 * its wake in _heading: LookAlong sets it, Paint turns the wake by it and PaintBounds makes room
 * for the turned wake, so all three must agree on its sign and unit.
 */
using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Traffic;

/// <summary>Small ships on the open sea.</summary>
public sealed class ShipsMover : BaseMover
{
    /// <summary>Their lanes. None of them crosses land.</summary>
    public static IReadOnlyList<Route> StartEndPointPairs { get; } =
    [
        // Mediterranean and Black Sea
        Lane(14, 40.5, 0.5, 38), Lane(-1, 36.5, 9, 43.5), Lane(35, 34, 15.5, 36.5), Lane(14.5, 35.5, 32, 35.5),
        Lane(40.5, 42, 30.5, 46), Lane(28.5, 43, 38.5, 44),

        // Baltic and North Sea
        Lane(22, 60, 15.5, 54.5), Lane(0, 61, 3, 52), Lane(8, 54.5, -0.5, 61),

        // Red Sea and Indian Ocean
        Lane(35, 27.5, 42.5, 14.5), Lane(35, 27.5, 41.5, 17.5), Lane(81, 15, 96.5, 6.5), Lane(83, 6, 91.5, 21),
        Lane(72, 19.5, 50.5, 8), Lane(74.5, 11.5, 50.5, 13), Lane(61, -28, 92, 15), Lane(35, -27, 54, 16),
        Lane(73, -49, 105, -9),

        // Caribbean and Gulf of Mexico
        Lane(-84, 21, -62.5, 12.5), Lane(-83, 19.5, -62, 17.5), Lane(-96.5, 21, -84, 29.5), Lane(-93.5, 29, -83, 20.5),

        // Seas of East Asia
        Lane(121, 21.5, 107.5, 4.5), Lane(107.5, 4.5, 115.5, 22), Lane(139.5, 46, 130, 35.5), Lane(140.5, 46, 128.5, 39),

        // Atlantic
        Lane(-10, 3.5, 9, -4.5), Lane(-10, 4.5, 8.5, -1.5), Lane(-45, -47, -12, -7), Lane(-43, 49, -38, -1),
        Lane(-44, 44, 1, 65), Lane(-13, 63, -29, 27), Lane(-58, 14, -62, 39), Lane(-17, 42, -8, 47),

        // Pacific
        Lane(-155, 40, -148, -12), Lane(-133, -19, -81, -35), Lane(-138, 51, -115, 7),
        Lane(173, -38, 149, -14), Lane(174, 7, 163, 53),
    ];

    protected override BaseMovable Create() => new Ship();

    protected override Route? FindRoute()
    {
        var lane = StartEndPointPairs[Random.Int(0, StartEndPointPairs.Count)];
        // The copy swaps only the ends and keeps the third value, and the shared lane in the list
        // stays as it is.
        return Random.Int(0, 2) == 0 ? lane : lane with { Start = lane.Target, Target = lane.Start };
    }

    private static Route Lane(double startLongitude, double startLatitude, double endLongitude, double endLatitude)
    {
        var (start, end) = (MapProjection.ToMap(startLongitude, startLatitude), MapProjection.ToMap(endLongitude, endLatitude));
        // The third value is negative and grows with the lane: 40 units of the map give -5.
        return new Route(start, end, -Vector2.Distance(start, end) / 8);
    }

    /// <summary>Seen from its side, as air ships are, with a wake on the way that it has come.</summary>
    private sealed class Ship : BaseMovable
    {
        /// <summary>All as shares of its length. The wake begins below the hull.</summary>
        private const float WakeLength = 1.35f;
        private const float WakeWidth = 0.3f;
        private const float WaterLine = 0.72f;

        /// <summary>Degrees. Its wake turns in steps, since each one paints the ship again.</summary>
        private const float SmallestTurn = 5;

        /// <summary>
        /// It runs left from the origin, 0.15 wide at the hull and 0.3 at its far end. The
        /// invariant format keeps the decimal points that path data needs in any culture.
        /// </summary>
        private static readonly SKPath Wake = SKPath.ParseSvgPathData(
            FormattableString.Invariant($"M0 {-WakeWidth / 4}L{-WakeLength} {-WakeWidth / 2}V{WakeWidth / 2}L0 {WakeWidth / 4}Z"));

        private static readonly SKShader Foam = SKShader.CreateLinearGradient(
            default,
            new SKPoint(-WakeLength, 0),
            [.. new[] { 0.35f, 0.35f, 0 }.Select(opacity => Brushes.ToSkia(Theme.Bright.WithOpacity(opacity)))],
            [0, 0.3f, 1],
            SKShaderTileMode.Clamp);

        private float _heading;

        public Ship() => (Picture, Length, LengthOnScreen, Rim) = (new Picture("signs/ship"), 0.64f, (12, 18), 0.06f);

        public override SKRect PaintBounds
        {
            get
            {
                // With heading 0 the wake ends at x = 0.5 - 1.35 = -0.85, far outside the picture.
                // A negative heading puts that end below the water line, hence Standardized. Half
                // the width on each side covers the corners at any angle.
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(_heading));
                var end = new SKRect(0.5f - WakeLength * cos, WaterLine - WakeLength * sin, 0.5f, WaterLine).Standardized;
                return SKRect.Union(base.PaintBounds, SKRect.Inflate(end, WakeWidth / 2, WakeWidth / 2));
            }
        }

        protected override void LookAlong(Vector2 way)
        {
            Mirrored = way.X < 0;
            // Measured as if it sailed to the right, since Mirrored stands for the left, so it
            // stays from -90 to 90. Y is negated because the canvas counts downwards: a way of
            // (-1, 1) gives -45.
            var heading = float.RadiansToDegrees(MathF.Atan2(-way.Y, Math.Abs(way.X)));
            // Compared with the heading last painted, so slow turns add up: after 0, 3 is skipped
            // and 6 is painted.
            if (Math.Abs(heading - _heading) < SmallestTurn)
                return;

            _heading = heading;
            Redraw();
        }

        protected override void Paint(Painter painter)
        {
            // The wake comes first, to lie below the ship, and Restore keeps its turn from the
            // hull.
            painter.Canvas.Save();
            painter.Canvas.Translate(0.5f, WaterLine);
            painter.Canvas.RotateDegrees(_heading);
            painter.Canvas.DrawPath(Wake, Brushes.Fill(Colour.White, Foam));
            painter.Canvas.Restore();
            base.Paint(painter);
        }
    }
}
