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
        Lane(22, 60, 15.5, 54.5), Lane(0, 61, 3, 52), Lane(8, 54.5, -1, 61),

        // Red Sea and Indian Ocean
        Lane(35, 27.5, 42.5, 14.5), Lane(35, 27.5, 41.5, 17.5), Lane(81, 15, 96.5, 6.5), Lane(83, 6, 91.5, 21),
        Lane(72, 19.5, 50.5, 8), Lane(74.5, 11.5, 50.5, 13), Lane(61, -28, 92, 15), Lane(35, -27, 54, 16),
        Lane(73, -49, 105, -9),

        // Caribbean and Gulf of Mexico
        Lane(-83.5, 21, -62.5, 12.5), Lane(-83, 19.5, -62, 17.5), Lane(-96.5, 21, -84, 29.5), Lane(-93.5, 29, -83, 20.5),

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
        return Random.Int(0, 2) == 0 ? lane : lane with { Start = lane.Target, Target = lane.Start };
    }

    private static Route Lane(double startLongitude, double startLatitude, double endLongitude, double endLatitude)
    {
        var (start, end) = (MapProjection.ToMap(startLongitude, startLatitude), MapProjection.ToMap(endLongitude, endLatitude));
        return new Route(start, end, -Vector2.Distance(start, end) / 8);
    }

    /// <summary>Leaves a wake behind it.</summary>
    private sealed class Ship : BaseMovable
    {
        private const float WakeLength = 1.1f;

        private static readonly SKPath Wake =
            SKPath.ParseSvgPathData("M0.4 0.5L0.2 1.9Q0.5 1.6 0.8 1.9L0.6 0.5Z");

        public Ship() => Picture = new Picture("signs/ship");

        public override SKRect PaintBounds
        {
            get
            {
                var bounds = base.PaintBounds;
                bounds.Bottom += WakeLength;
                return bounds;
            }
        }

        protected override void Paint(Painter painter)
        {
            painter.Canvas.DrawPath(Wake, Brushes.Fill(Theme.Bright.WithOpacity(0.2f * Tint.Alpha / 255)));
            base.Paint(painter);
        }
    }
}
