using System.Numerics;
using Client.Shell;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.NewGame.CustomGames;
using Geography;
using SkiaSharp;

namespace Client.Screens.NewGame.CustomGames;

/// <summary>
/// The world with the lands of all players of a custom game, each in his colour. A click on a country can choose it, and the wheel brings
/// it closer.
/// </summary>
public sealed partial class PlayersMap : Widget, IPressTarget, IWheelTarget, IDragTarget
{
    /// <summary>Units of the map from a coast in which a click in the water still counts for the land.</summary>
    private const float Near = 7;

    /// <summary>
    /// In units of the screen. Smaller countries are hard to hit, so a click near their middle counts for them, whatever lies below.
    /// </summary>
    private const float Small = 10;
    private const float NearSmall = 8;

    /// <summary>The share of a country's size by which a small neighbour's click area may reach into it.</summary>
    private const float LentToNeighbours = 0.2f;

    private const float NotchZoom = 0.8f;

    private static readonly BackdropView World = new(new Vector2(0, 23), 400);

    /// <summary>The width of the nearest view in units of the map: Europe from Portugal to Poland.</summary>
    private const float Nearest = 40;

    [Service] private Lazy<WorldMap> _map;
    [Service] private CustomGamePlayers _players;
    private BackdropView _view = World;
    private Vector2 _grabbed;
    private SKImage? _ground;
    private SKSizeI _drawn;

    public PlayersMap()
    {
        CatchesPointer = true;
        Add(new Pointing(this));
        AtEnd(() => _ground?.Dispose());
    }

    public event Action<MapCountry>? OnClicked;

    /// <summary>The pointer has entered or left a country.</summary>
    public event Action? OnPointed;

    /// <summary>The country below the pointer.</summary>
    public MapCountry? PointedAt
    {
        get;
        private set
        {
            if (field == value)
                return;

            field = value;
            Redraw();
            OnPointed?.Invoke();
        }
    }

    void IPressTarget.Clicked(Pointer pointer)
    {
        if (pointer.Button == PointerButton.Left && CountryAt(pointer) is { } country)
            OnClicked?.Invoke(country);
    }

    bool IWheelTarget.WheelTurned(Pointer pointer)
    {
        Look(PlaceAt(pointer), pointer, _view.Width * MathF.Pow(NotchZoom, pointer.Wheel));
        return true;
    }

    void IDragTarget.DragStarted(Pointer pointer) => _grabbed = PlaceAt(pointer);

    void IDragTarget.Dragged(Pointer pointer) => Look(_grabbed, pointer, _view.Width);

    void IDragTarget.DragEnded(Pointer pointer)
    {
    }

    protected override void Paint(Painter painter)
    {
        if (!_map.IsValueCreated)
        {
            AwaitMap().Forget();
            return;
        }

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
        corner.SetRectRadii(PaintBounds, [radius, radius, default, default]);
        canvas.ClipRoundRect(corner, antialias: true);
        canvas.DrawImage(_ground, PaintBounds, new SKSamplingOptions(SKFilterMode.Linear));

        var scale = _view.Apply(canvas, Size.X, Size.Y);
        var shapes = _map.Value.DetailFor(1 / (scale * painter.PixelsPerUnit));
        foreach (var player in _players.All)
            foreach (var key in player.Colonies.Append(player.CountryKey))
                if (_map.Value.FindByKey(key) is { } country)
                    Draw(country, Colour.Parse(player.PlayerColor!.Hex), Theme.Border, 0.8f);

        if (PointedAt is { } pointedAt)
            Draw(pointedAt, Theme.Bright.WithOpacity(0.25f), Theme.Bright, 1.6f);

        canvas.Restore();

        void Draw(MapCountry country, Colour colour, Colour edge, float width)
        {
            using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
            BackdropPainter.Add(land, shapes, shapes.RingsOf(country));
            canvas.DrawPath(land, Brushes.Fill(colour));
            canvas.DrawPath(land, Brushes.Line(edge, width / scale));
        }
    }

    /// <summary>Moves the view so that a place of the world is below the pointer, as far as the map reaches.</summary>
    private void Look(Vector2 place, Pointer pointer, float width)
    {
        width = Math.Clamp(width, Nearest, World.Width);
        var room = new Vector2(1, Size.Y / Size.X) * (World.Width - width) / 2;
        _view =
            new BackdropView(Vector2.Clamp(place - PointAt(pointer) * (width / Size.X), World.Center - room, World.Center + room), width);
        _drawn = default;
        PointedAt = CountryAt(pointer);
        Redraw();
    }

    /// <summary>Counted from the middle.</summary>
    private Vector2 PointAt(Pointer pointer) => FromScreen(pointer.Position) + (Pivot - new Vector2(0.5f)) * Size;

    private Vector2 PlaceAt(Pointer pointer) => _view.Center + PointAt(pointer) * (_view.Width / Size.X);

    /// <returns>Null over open water, and as long as the map is being loaded.</returns>
    private MapCountry? CountryAt(Pointer pointer)
    {
        if (!_map.IsValueCreated)
            return null;

        var (place, unit) = (PlaceAt(pointer), _view.Width / Size.X);
        var below = _view.CountryAt(_map.Value, PointAt(pointer), Size.X);
        var (size, reach) = (Small * unit, NearSmall * unit);
        if (below is not null)
            (size, reach) = (MathF.Min(size, SizeOf(below) / 2), MathF.Min(reach, SizeOf(below) * LentToNeighbours));

        return _map.Value.Countries
            .Where(country => country == below || (SizeOf(country) < size && Vector2.Distance(country.Center, place) < reach))
            .MinBy(FromPlace)
            ?? _map.Value.CountriesWithin(place, Near).MinBy(FromPlace);

        float FromPlace(MapCountry country) => Vector2.DistanceSquared(country.Center, place);
    }

    private static float SizeOf(MapCountry country) => MathF.Max(country.MainRegion.Bounds.Width, country.MainRegion.Bounds.Height);

    private async Task AwaitMap()
    {
        await Task.Run(() => _map.Value);
        Redraw();
    }

    private SKImage DrawGround(SKSizeI pixels)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var canvas = surface.Canvas;
        var scale = _view.Apply(canvas, pixels.Width, pixels.Height);
        var shapes = _map.Value.DetailFor(1 / scale);
        using var land = new SKPath { FillType = SKPathFillType.EvenOdd };
        BackdropPainter.Add(land, shapes, shapes.Land);
        CoastLight.Paint(canvas, pixels, land, (Theme.Waters[2], 15 * scale), (Theme.Waters[1], 6 * scale), (Theme.Waters[0], 2 * scale));
        canvas.DrawPath(land, Brushes.Fill(Theme.KnownLand));
        canvas.DrawPath(land, Brushes.Line(Theme.Border, 0.4f * pixels.Width / Size.X / scale));
        return surface.Snapshot();
    }

    /// <summary>Follows the pointer while it is over the map.</summary>
    private sealed class Pointing(PlayersMap map) : Component, IHoverTarget
    {
        private Pointer? _pointer;
        private Vector2 _looked;

        public void PointerEntered(Pointer pointer) => _pointer = pointer;

        public void PointerLeft(Pointer pointer) => Forget();

        protected override void WhenDisabled() => Forget();

        protected override void EachFrame()
        {
            // Before the map is loaded there is nothing to find, and the pointer may rest until then.
            if (_pointer is not { } pointer || pointer.Position == _looked || !map.IsInteractable || !map._map.IsValueCreated)
                return;

            _looked = pointer.Position;
            map.PointedAt = map.CountryAt(pointer);
        }

        private void Forget()
        {
            (_pointer, _looked) = (null, default);
            map.PointedAt = null;
        }
    }
}
