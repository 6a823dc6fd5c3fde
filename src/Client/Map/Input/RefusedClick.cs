using System.Numerics;
using Client.Map.Units;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Texts;
using Game.World.Countries;

namespace Client.Map.Input;

/// <summary>Shows for a moment, at the clicked place, why a click on a country has no effect. It follows the map.</summary>
public sealed partial class RefusedClick : Component
{
    /// <summary>Real seconds that the reason stays, and its distance from the place in units of the screen.</summary>
    private const float Seconds = 2.5f;
    private const float Distance = 22;

    /// <summary>Units of the screen that it needs beside and above the place, with the upper panels.</summary>
    private static readonly Vector2 Room = new(240, 170);

    [Service] private CountryMenus _menus;
    [Service] private IWorldUnitsAttackManager _units;
    [Service] private LocalizationService _texts;
    [Service] private Pointer _pointer;
    [Service] private Clock _clock;
    [Service] private Stage _stage;
    private Vector2 _place;
    private double _end;

    private RefusedClick(GameMap map)
    {
        Map = map;
        Plate = new Panel
        {
            Active = false,
            Anchors = Anchors.BottomLeft,
            Pivot = new Vector2(0.5f, 0),
            Padding = new Edges(16, 12),
            Children = [new Row { Gap = 12, Children = [Flag, new Column { Children = [NameText, ReasonText] }] }],
            Components = [new Appearing()],
        };
    }

    public GameMap Map { get; }
    public Widget Plate { get; }
    public Flag Flag { get; } = new() { Width = 40, Height = 30 };
    public Label NameText { get; } = new() { Style = Text.Strong };
    public Label ReasonText { get; } = new() { Style = Text.Small };

    public static Widget Compose(GameMap map)
    {
        var refused = new RefusedClick(map);
        return new Widget { Children = [refused.Plate], Components = [refused] };
    }

    protected override void WhenEnabled()
    {
        Map.Pointer.OnMapClick += Close;
        _menus.OnRefused += Open;
        _units.OnRefused += Open;
        Map.Camera.OnMoved += Follow;
    }

    protected override void EachFrame()
    {
        if (Plate.Active && _clock.RealTime > _end)
            Plate.Active = false;
    }

    protected override void WhenDisabled()
    {
        Plate.Active = false;
        _menus.OnRefused -= Open;
        _units.OnRefused -= Open;
        Map.Pointer.OnMapClick -= Close;
        Map.Camera.OnMoved -= Follow;
    }

    private void Close(Vector2 place, PointerButton button) => Plate.Active = false;

    private void Follow()
    {
        var (place, screen) = (Map.Camera.ToScreen(_place), _stage.Size);

        // Near an edge it stands on the side that has room.
        var isHigh = place.Y > screen.Y - Room.Y;
        Plate.Pivot = new Vector2(place.X < Room.X ? 0 : place.X > screen.X - Room.X ? 1 : 0.5f, isHigh ? 1 : 0);
        Plate.Offset = place + new Vector2(0, isHigh ? -Distance : Distance);
    }

    private void Open(IGameCountryData country, string reason)
    {
        Flag.Picture = country.Flag;
        NameText.Text = _texts.GetCountryNameLocalization(country.Key) ?? country.Name;
        ReasonText.Term = reason;

        // The click may have been on a list, far from the country.
        _place = Map.Pointer.Region?.Country.Key == country.Key || Map.World.FindByKey(country.Key) is not { } far
            ? Map.Camera.ToMap(_pointer.Position)
            : far.Center;
        Follow();
        Plate.Active = true;
        _end = _clock.RealTime + Seconds;
    }
}
