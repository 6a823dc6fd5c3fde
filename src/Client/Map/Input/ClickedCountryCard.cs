using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Texts;
using Game.World.Countries;
using Geography;

namespace Client.Map.Input;

/// <summary>Names the country that was clicked, for a moment and right where it was clicked, also while the map moves on.</summary>
public sealed class ClickedCountryCard : Component
{
    private const float Seconds = 2.5f;
    private const float Distance = 22;

    /// <summary>What the card needs beside and above the place, the upper row of the interface included.</summary>
    private static readonly Vector2 Room = new(170, 170);

    private ICountriesDataManager _countries = null!;
    private ICountriesLocalization _texts = null!;
    private Pointer _pointer = null!;
    private Clock _clock = null!;
    private Stage _stage = null!;
    private Vector2 _place;
    private double _end;

    public required GameMap Map { get; init; }
    public required Widget Card { get; init; }
    public required Flag Flag { get; init; }
    public required Label NameText { get; init; }

    public void Construct(ICountriesDataManager countries, ICountriesLocalization texts, Pointer pointer, Clock clock, Stage stage) =>
        (_countries, _texts, _pointer, _clock, _stage) = (countries, texts, pointer, clock, stage);

    public static SceneObject Compose(GameMap map)
    {
        var flag = new Flag();
        var name = new Label { Style = Text.Strong };
        var card = new Panel
        {
            Active = false,
            Anchors = Anchors.BottomLeft,
            Pivot = new Vector2(0.5f, 0),
            Padding = new Edges(16, 12),
            Children = [new Row { Gap = 12, Children = [flag, name] }],
            Components = [new Appearing()],
        };
        return new Widget { Children = [card], Components = [new ClickedCountryCard { Map = map, Card = card, Flag = flag, NameText = name }] };
    }

    protected override void WhenCreated()
    {
        Map.Pointer.OnMapClick += Close;
        Map.Pointer.OnCountryClick += Open;
        Map.Camera.OnMoved += Follow;
    }

    protected override void EachFrame()
    {
        if (Card.Active && _clock.RealTime > _end)
            Card.Active = false;
    }

    protected override void WhenDestroyed()
    {
        Map.Pointer.OnMapClick -= Close;
        Map.Pointer.OnCountryClick -= Open;
        Map.Camera.OnMoved -= Follow;
    }

    private void Close(Vector2 place, PointerButton button) => Card.Active = false;

    private void Follow()
    {
        var (place, screen) = (Map.Camera.ToScreen(_place), _stage.Size);

        // Near an edge it stands on the side that has room.
        var isHigh = place.Y > screen.Y - Room.Y;
        Card.Pivot = new Vector2(place.X < Room.X ? 0 : place.X > screen.X - Room.X ? 1 : 0.5f, isHigh ? 1 : 0);
        Card.Offset = place + new Vector2(0, isHigh ? -Distance : Distance);
    }

    private void Open(MapRegion region, PointerButton button)
    {
        if (button != PointerButton.Left)
            return;

        var key = region.Country.Key;
        Flag.Picture = _countries.GetCountrySettingsDataByKey(key)?.Flag;
        NameText.Text = _texts.GetCountryNameLocalization(key) ?? region.Country.Name;
        _place = Map.Camera.ToMap(_pointer.Position);
        Follow();
        Card.Active = true;
        _end = _clock.RealTime + Seconds;
    }
}
