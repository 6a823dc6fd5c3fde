using System.Numerics;
using Client.Map;
using Engine.Display;
using Engine.Widgets;
using Geography;
using SkiaSharp;

namespace Client.Screens.GameOver;

/// <summary>
/// The map is cut at 180°, and the land beyond it lies at its left edge. Where the whole world is seen, this shows it at the right, where
/// it belongs, and lays water over the place at the left.
/// </summary>
internal sealed class LandPastDateLine : Widget
{
    /// <summary>Units of the map: enough to cover the coast that is drawn along the cut, and the light water before it.</summary>
    private const float Shore = 11;

    /// <summary>Pixels by which the drawn coast along the cut reaches to both sides.</summary>
    private const float Seam = 6;

    private static readonly SKMaskFilter Soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.2f);

    private readonly List<(MapCountry Country, SKPath Shape, SKRect Seam)> _lands = [];

    /// <summary>The land beside it, which stays dry.</summary>
    private readonly SKPath _neighbours = new();

    /// <summary>Units of the map. Points this close to the edge count as cut off there.</summary>
    private const float Nearly = 0.05f;

    private readonly GameMap _map;

    private readonly SKPaint _water = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.StrokeAndFill,
        StrokeWidth = Shore,
        MaskFilter = Soft,
        Color = Brushes.ToSkia(Theme.Waters[2]),
    };

    public LandPastDateLine(GameMap map)
    {
        AtEnd(_water.Dispose);
        _map = map;
        LocalPosition = new Vector3(0, 0, MapDepth.Veils);
        (Width, Height) = (0, 0);
        foreach (var country in map.World.Countries)
            foreach (var region in country.Regions)
            {
                if (region.Bounds.Left < MapProjection.Left + Nearly)
                    _lands.Add((country, ShapeOf(region), SeamOf(region)));
                else if (region.Bounds.Left < MapProjection.Left + 3 * Shore)
                    _neighbours.AddPath(ShapeOf(region));
            }
    }

    public override SKRect PaintBounds => new(MapProjection.Left - 5, -MapProjection.Top, MapProjection.Right + 20, -MapProjection.Bottom);

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var pixel = 1 / Math.Max(canvas.TotalMatrix.ScaleX, 0.001f);
        foreach (var (country, shape, seam) in _lands)
        {
            canvas.Save();
            canvas.ClipPath(_neighbours, SKClipOperation.Difference, antialias: true);
            canvas.DrawPath(shape, _water);
            canvas.Restore();
            canvas.Save();
            canvas.Translate(MapProjection.Width, 0);
            canvas.DrawPath(shape, Brushes.Line(Theme.Border, 2 * pixel));
            var land = Brushes.Fill(_map.Ground.ColourOf(country));
            canvas.DrawPath(shape, land);
            if (seam.Height > 0)
                canvas.DrawRect(seam.Left - Seam * pixel, seam.Top, 2 * Seam * pixel, seam.Height, land);

            canvas.Restore();
        }
    }

    /// <summary>Where the land was cut, but for the ends: there, the coast goes on.</summary>
    private static SKRect SeamOf(MapRegion region)
    {
        var cut = region.Ring.ToArray().Where(point => point.X < MapProjection.Left + Nearly).Select(point => -point.Y).ToArray();
        var (top, bottom) = (cut.Min() + 0.3f, cut.Max() - 0.3f);
        return new SKRect(MapProjection.Left, top, MapProjection.Left, Math.Max(top, bottom));
    }

    private static SKPath ShapeOf(MapRegion region)
    {
        var shape = new SKPath();
        shape.AddPoly([.. region.Ring.ToArray().Select(point => new SKPoint(point.X, -point.Y))]);
        return shape;
    }
}
