using System.Numerics;
using Client.Shell;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using Game.NewGame.CustomGames;
using Geography;
using SkiaSharp;

namespace Client.Screens.NewGame.CustomGames;

/// <summary>The world with the lands of those who play a custom game, each in his colour.</summary>
public sealed class PlayersMap : Widget
{
    private static readonly BackdropView View = new(new Vector2(0, 23), 400);

    private Lazy<WorldMap> _map = null!;
    private CustomGamePlayers _players = null!;
    private SKImage? _ground;
    private SKSizeI _drawn;

    public PlayersMap() => AtEnd(() => _ground?.Dispose());

    /// <summary>Whether it reaches the right corner of its panel too.</summary>
    public bool FillsWidth { get; init; }

    public void Construct(Lazy<WorldMap> map, CustomGamePlayers players) => (_map, _players) = (map, players);

    protected override void Paint(Painter painter)
    {
        var pixels = new SKSizeI((int)MathF.Ceiling(Size.X * painter.PixelsPerUnit), (int)MathF.Ceiling(Size.Y * painter.PixelsPerUnit));
        if (pixels != _drawn)
        {
            _ground?.Dispose();
            (_ground, _drawn) = (DrawGround(pixels), pixels);
        }

        var canvas = painter.Canvas;
        canvas.Save();
        using var corner = new SKRoundRect();
        var radius = new SKPoint(Theme.PanelRadius - 1, Theme.PanelRadius - 1);
        corner.SetRectRadii(PaintBounds, [radius, FillsWidth ? radius : default, default, default]);
        canvas.ClipRoundRect(corner, antialias: true);
        canvas.DrawImage(_ground, PaintBounds, new SKSamplingOptions(SKFilterMode.Linear));

        var scale = View.Apply(canvas, Size.X, Size.Y);
        var shapes = _map.Value.DetailFor(1 / (scale * painter.PixelsPerUnit));
        foreach (var player in _players.All)
            foreach (var key in player.Colonies.Append(player.CountryKey))
                if (_map.Value.FindByKey(key) is { } country)
                    Draw(country, Colour.Parse(player.PlayerColor!.Hex));

        canvas.Restore();

        void Draw(MapCountry country, Colour colour)
        {
            using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
            BackdropPainter.Add(land, shapes, shapes.RingsOf(country));
            canvas.DrawPath(land, Brushes.Fill(colour));
            canvas.DrawPath(land, Brushes.Line(Theme.Border, 0.8f / scale));
        }
    }

    private SKImage DrawGround(SKSizeI pixels)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var canvas = surface.Canvas;
        var scale = View.Apply(canvas, pixels.Width, pixels.Height);
        var shapes = _map.Value.DetailFor(1 / scale);
        using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
        foreach (var country in _map.Value.Countries)
            BackdropPainter.Add(land, shapes, shapes.RingsOf(country));

        BackdropPainter.Add(land, shapes, shapes.PlainLand);
        CoastLight.Paint(canvas, pixels, land, (Theme.Waters[2], 15 * scale), (Theme.Waters[1], 6 * scale), (Theme.Waters[0], 2 * scale));
        canvas.DrawPath(land, Brushes.Fill(Theme.UnknownLand));
        canvas.DrawPath(land, Brushes.Line(Theme.Border, 0.8f * pixels.Width / Size.X / scale));
        return surface.Snapshot();
    }
}
