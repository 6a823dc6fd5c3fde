using Engine.Display;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Shell;

/// <summary>Lights single countries of the dark world behind the main menu. At first all are dark.</summary>
public sealed partial class MainMenuWorldMapController : Widget
{
    private const float OutlineWidth = 0.5f;

    private readonly Dictionary<MapCountry, Colour> _fills = [];
    private readonly Dictionary<MapCountry, Colour> _outlines = [];
    [Service] private Lazy<WorldMap> _map;

    public required Backdrop Backdrop { get; init; }

    public void HideAllCountries()
    {
        _fills.Clear();
        _outlines.Clear();
        Redraw();
    }

    public void ShowCountry(string countryName, Colour color) => Set(_fills, countryName, color);

    public void HideCountry(string countryName) => Set(_fills, countryName, Colour.Clear);

    public void ShowCountryOutline(string countryName, Colour color) => Set(_outlines, countryName, color);

    public void HideCountryOutline(string countryName) => Set(_outlines, countryName, Colour.Clear);

    public void ZoomToCountry(string countryName)
    {
        if (_map.Value.Find(countryName) is not { } country)
            return;

        Backdrop.View = BackdropView.Of(country);
        Redraw();
    }

    protected override void Paint(Painter painter)
    {
        if (_fills.Count + _outlines.Count == 0)
            return;

        painter.Canvas.SaveLayer();
        painter.Canvas.Save();
        var scale = Backdrop.View.Apply(painter.Canvas, Size.X, Size.Y);
        var shapes = _map.Value.DetailFor(1 / (scale * painter.PixelsPerUnit));
        using var paint = new SKPaint
        {
            IsAntialias = true,
            StrokeWidth = Backdrop.View.Line(OutlineWidth),
            StrokeJoin = SKStrokeJoin.Round,
        };
        Draw(_fills);
        paint.IsStroke = true;
        Draw(_outlines);
        painter.Canvas.Restore();

        // Words stand on the left.
        using var shade = SKShader.CreateLinearGradient(
            new SKPoint(Size.X * 0.25f, 0),
            new SKPoint(Size.X * 0.5f, 0),
            [SKColors.Black.WithAlpha(0xE8), SKColors.Black.WithAlpha(0)],
            SKShaderTileMode.Clamp);
        using var veil = new SKPaint { Shader = shade, BlendMode = SKBlendMode.DstOut };
        painter.Canvas.DrawRect(PaintBounds, veil);
        painter.Canvas.Restore();

        void Draw(Dictionary<MapCountry, Colour> countries)
        {
            foreach (var (country, colour) in countries)
            {
                using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
                BackdropPainter.Add(land, shapes, shapes.RingsOf(country));
                paint.Color = new SKColor(colour.Red, colour.Green, colour.Blue, colour.Alpha);
                painter.Canvas.DrawPath(land, paint);
            }
        }
    }

    private void Set(Dictionary<MapCountry, Colour> countries, string countryName, Colour colour)
    {
        if (_map.Value.Find(countryName) is not { } country)
            return;

        if (colour.Alpha > 0)
            countries[country] = colour;
        else
            countries.Remove(country);

        Redraw();
    }
}
