using System.Numerics;
using Client.Map;
using Client.Map.Names;
using Client.Shell;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Values;
using Game.Texts;
using Geography;
using SkiaSharp;

namespace Client.Screens.NewGame;

/// <summary>A country in the colour of its player, among dark neighbours.</summary>
public sealed partial class CountryMap : Widget
{
    /// <summary>The width of the view around the smallest countries, in units of the map.</summary>
    private const float LeastWidth = 3;

    /// <summary>Square units of the screen. Smaller lakes are left out.</summary>
    private const float SmallestLake = 150;

    private const float LargestLetters = 46;
    private const float SmallestLetters = 17;

    private readonly SKPath _land = new() { FillType = SKPathFillType.EvenOdd };
    private readonly SKPath _lakes = new() { FillType = SKPathFillType.EvenOdd };
    private readonly SKRoundRect _corners = new();
    [Service] private Lazy<WorldMap> _map;
    [Service] private ICountriesLocalization? _names;
    private MapCountry? _country;
    private SKImage? _ground;
    private TextLayout? _name;
    private (SKSizeI Size, MapCountry? Country) _drawn;

    public CountryMap() => AtEnd(Release);

    /// <summary>Its name on the map.</summary>
    public string Country { get => _country?.Name ?? ""; set { _country = _map.Value.Find(value); Redraw(); } }

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Units of the screen at the edges that other things cover.</summary>
    public Edges Frame { get; init; }

    protected override void Paint(Painter painter)
    {
        if (_country is not { } country || Size.X <= 0)
            return;

        var pixels = new SKSizeI((int)MathF.Ceiling(Size.X * painter.PixelsPerUnit), (int)MathF.Ceiling(Size.Y * painter.PixelsPerUnit));
        var view = ViewOf(country);
        if (_drawn != (pixels, country))
        {
            _drawn = (pixels, country);
            Release();
            DrawGround(pixels, painter.PixelsPerUnit, view);
            WriteName(country, view.ScaleX);
        }

        var canvas = painter.Canvas;
        canvas.Save();
        _corners.SetRect(PaintBounds, Theme.PanelRadius - 1, Theme.PanelRadius - 1);
        canvas.ClipRoundRect(_corners, antialias: true);
        canvas.DrawImage(_ground, PaintBounds, new SKSamplingOptions(SKFilterMode.Linear));

        canvas.Save();
        canvas.Concat(view);

        // The land covers the inner half of its outline, or it would fill narrow fjords.
        canvas.DrawPath(_land, Brushes.Line(Colour.White.WithOpacity(0.8f), 4 / view.ScaleX));
        canvas.DrawPath(_land, Brushes.Fill(Colour));
        canvas.DrawPath(_lakes, Brushes.Fill(Theme.Waters[0]));
        canvas.Restore();

        if (_name is { } name)
        {
            var middle = view.MapPoint(country.LabelPlace.Position.X, country.LabelPlace.Position.Y);
            name.Draw(
                canvas, middle.X - name.Width / 2, middle.Y - name.Height / 2, NameLook.InkOn(Colour, name.Height / name.LineCount));
        }

        canvas.Restore();
    }

    /// <summary>From the map, where y points up, to the widget.</summary>
    private SKMatrix ViewOf(MapCountry country)
    {
        var (land, room) = (country.OutlineFrame, Size - Frame.Total);
        var scale = Math.Min(Math.Min(room.X / land.Width, room.Y / land.Height), Size.X / LeastWidth);
        var middle = new Vector2(Frame.Left, Frame.Top) + room / 2;
        return new SKMatrix(scale, 0, middle.X - land.Center.X * scale, 0, -scale, middle.Y + land.Center.Y * scale, 0, 0, 1);
    }

    private void DrawGround(SKSizeI pixels, float pixelsPerUnit, SKMatrix view)
    {
        var shapes = _map.Value.DetailFor(1 / (view.ScaleX * pixelsPerUnit));
        view.TryInvert(out var back);
        var seen = back.MapRect(PaintBounds);
        var part = new MapRect(seen.Left, Math.Min(seen.Top, seen.Bottom), seen.Right, Math.Max(seen.Top, seen.Bottom));

        _land.Reset();
        _lakes.Reset();
        Add(_land, shapes.RingsOf(_country!));
        Add(_lakes, shapes.Lakes, SmallestLake / (view.ScaleX * view.ScaleX));
        using var all = new SKPath { FillType = SKPathFillType.EvenOdd };
        Add(all, shapes.Land);

        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var canvas = surface.Canvas;
        canvas.Scale(pixelsPerUnit);
        canvas.Concat(view);
        CoastLight.Paint(canvas, pixels, all, (Theme.Waters[1], 60 * pixelsPerUnit), (Theme.Waters[0], 16 * pixelsPerUnit));
        canvas.DrawPath(all, Brushes.Fill(Theme.UnknownLand));
        canvas.DrawPath(all, Brushes.Line(Theme.Border, 1.3f / view.ScaleX));
        _ground = surface.Snapshot();

        void Add(SKPath path, ReadOnlySpan<MapRing> rings, float leastArea = 0)
        {
            foreach (ref readonly var ring in rings)
            {
                if (ring.Bounds.Overlaps(part) && (leastArea == 0 || AreaOf(shapes.PointsOf(ring)) >= leastArea))
                    BackdropPainter.Add(path, shapes.PointsOf(ring), isClosed: true);
            }
        }
    }

    private static float AreaOf(ReadOnlySpan<Vector2> ring)
    {
        var twice = 0f;
        var from = ring[^1];
        foreach (var to in ring)
        {
            twice += from.X * to.Y - to.X * from.Y;
            from = to;
        }

        return MathF.Abs(twice) / 2;
    }

    private void WriteName(MapCountry country, float scale)
    {
        var name = _names?.GetCountryNameLocalization(country.Key) ?? country.Name;
        var (lines, letters, _) = NameFitting.Fit(name, country.LabelPlace.Width * scale, country.LabelPlace.Height * scale);
        if (letters >= SmallestLetters)
            _name = TextLayout.Create(
                lines, NameFitting.Style(Math.Min(letters, LargestLetters)), TextBox.Free with { Align = TextAlign.Middle });
    }

    private void Release()
    {
        _ground?.Dispose();
        _name?.Dispose();
        (_ground, _name) = (null, null);
    }
}
