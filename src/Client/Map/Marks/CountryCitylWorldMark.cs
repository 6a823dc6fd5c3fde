using System.Numerics;
using Client.Screens.War;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Game.World.Countries;
using Geography;

namespace Client.Map.Marks;

/// <summary>
/// A capital on the map: flag, name, the power of its army, and whether it is an ally or an enemy. Without enough room it is seen from
/// nearer.
/// </summary>
public class CountryCitylWorldMark : PointingMark
{
    /// <summary>Shares of the map's height. From farther away, only the capitals of large countries are marked, and then none.</summary>
    private const float FarthestZoomOfAll = 0.1f;
    private const float FarthestZoom = 0.4f;

    /// <summary>The zoom from which on a country is too small for a mark, for each unit that it measures across.</summary>
    private const float ZoomOfSize = 0.034f;

    /// <summary>
    /// Square units of the map. On less land the mark would cover the country itself, and a click on that would open the menu of the
    /// capital instead of the card: so it stands above or below.
    /// </summary>
    private const float SmallLand = 0.9f;

    private static readonly ControlLook Look = ComposeLook(height: 28, BoxStyles.Mark);

    private static readonly TextStyle NameStyle = Text.Small with { Weight = FontWeight.SemiBold, Colour = Theme.Bright };

    private static readonly TextStyle PowerStyle = Text.Small;
    private static readonly TextStyle WeakStyle = PowerStyle with { Weight = FontWeight.SemiBold, Colour = Theme.Good };

    /// <summary>The <see cref="Widget.Pivot"/> right on the city.</summary>
    protected static readonly Vector2 OnCity = new(0.5f);

    // Beside the city, where there is no room right on it. A dot and a line lie between them.
    private static readonly Vector2 Above = new(0.5f, -0.35f);
    private static readonly Vector2 Below = new(0.5f, 1.35f);
    private static readonly Vector2 FarAbove = new(0.5f, -0.6f);
    private static readonly Vector2 FarBelow = new(0.5f, 1.6f);
    private static readonly Vector2 Left = new(1.12f, 0.5f);
    private static readonly Vector2 Right = new(-0.12f, 0.5f);

    /// <summary>From near to far. Those on one line are as good as each other.</summary>
    private static readonly Vector2[][] AllSides =
    [
        [OnCity],
        [Above, Below],
        [Above with { X = 0.1f }, Above with { X = 0.9f }, Below with { X = 0.1f }, Below with { X = 0.9f }, Right, Left],
    ];

    /// <summary>Units of the screen that most plates take up.</summary>
    private static readonly Vector2 UsualSize = new(125, 28);

    /// <summary>The share of a plate that may lie abroad from afar.</summary>
    private const float MostAbroad = 0.2f;

    /// <summary>
    /// Units of the map. A mark right on its city would hide a tiny country that is no farther away, such as the Vatican in Rome.
    /// </summary>
    private const float NearCity = 0.6f;

    private readonly Button _plate;
    private readonly Label _power = new() { Style = PowerStyle };
    private readonly TextTooltip _about = new();
    private readonly WorldMap _map;
    private readonly (float Nearest, float Farthest) _usualZooms;
    private readonly Colour? _edge;
    private Standing _standing;
    private bool _isWeak;

    public CountryCitylWorldMark(IGameCountryData country, MapCountry place, WorldMap map) : this(country, place, map, edge: null)
    {
        var (sides, farthest) = map.Recall((place, nameof(FindSides)), FindSides);
        Zooms = _usualZooms = (0, farthest);
        sides = FindSidesInSharedCity(place) ?? sides;
        (Pivot, OtherPivots) = (sides[0], sides[1..]);
    }

    /// <summary>For one that stands right on its city and is seen from everywhere.</summary>
    /// <param name="edge">The colour around it, in place of one that tells of the relation to the player.</param>
    protected CountryCitylWorldMark(IGameCountryData country, MapCountry place, WorldMap map, Colour? edge)
    {
        (_map, _edge, _usualZooms) = (map, edge, Zooms);
        (CountryData, Country, Place, StandsForCountry) = (country, place, place.CapitalPosition, true);
        var name = new Label { Text = place.Capital?.Name ?? "", Style = NameStyle, Active = place.Capital is not null };
        Content = _plate = ComposePlate(name, _power);
        _plate.Add(_about);
    }

    public event Action<CountryCitylWorldMark>? OnClicked;

    public IGameCountryData CountryData { get; }

    public string CountryKey => CountryData.Key;

    public required CountryCityWorldMarCircleMenuView CircleMenu { get; init; }

    /// <summary>Off where the map is about something else: then it is only seen from near.</summary>
    public bool ShowsArmy
    {
        get;
        set
        {
            field = value;
            Zooms = value ? _usualZooms : (0, Math.Min(_usualZooms.Farthest, FarthestZoomWithoutArmy));
            _power.Active = value && _power.Text.Length > 0;
        }
    } = true;

    /// <summary>Off, a click on it is one on its country.</summary>
    public bool CanBeClicked
    {
        set
        {
            _plate.CatchesPointer = value;
            Small?.CatchesPointer = value;
        }
    }

    /// <summary>From farther away it isn't seen where the map is about something else than armies.</summary>
    protected virtual float FarthestZoomWithoutArmy => 0.085f;

    protected internal override bool ComesAfterNames => true;

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall) =>
        isSmall || !IsTiny(Country!) || KeepsOffIslands(pivot, unit);

    /// <summary>Where the capital of a tiny country lies in or beside that of a neighbour, each stands on its own side.</summary>
    /// <returns>Null for all other capitals.</returns>
    protected static Vector2[]? FindSidesInSharedCity(MapCountry place)
    {
        var (city, sides) = (place.CapitalPosition, default(Vector2[]));
        foreach (var neighbour in place.Neighbours)
        {
            if (IsTiny(neighbour) && Vector2.Distance(neighbour.Center, city) < NearCity)
                sides = [neighbour.Center.X < city.X ? Right : Left];
            else if (IsTiny(place) && Vector2.Distance(neighbour.CapitalPosition, city) < NearCity)
                sides = [neighbour.CapitalPosition.X < city.X ? Right : Left, FarAbove, FarBelow];
        }

        return sides;
    }

    /// <summary>From farther away, the plate beside a tiny country would reach a foreign island.</summary>
    private bool KeepsOffIslands(Vector2 pivot, float unit)
    {
        var width = new Vector2(185 / unit, 0);
        foreach (var land in _map.CountriesBelow(MapRect.At(Place + (OnCity - pivot) * width, width), columns: 10, rows: 2))
            if (land is not null && land != Country && !land.Neighbours.Contains(Country!))
                return false;

        return true;
    }

    /// <summary>Where every side would lie abroad from afar, the plate is only seen from nearer.</summary>
    /// <returns>
    /// The nearest sides on which it lies on its own country or on water, or at least on little else, and the next ones. And the farthest zoom
    /// from which it is seen.
    /// </returns>
    private (Vector2[] Sides, float Farthest) FindSides()
    {
        const float nearer = 0.8f;
        var area = Country!.MainRegion.Area;
        var farthest = Math.Clamp(MathF.Sqrt(area) * ZoomOfSize, FarthestZoomOfAll, FarthestZoom);
        if (IsTiny(Country))
            return ([FarAbove, FarBelow, Left, Right], farthest);

        var sides = area < SmallLand ? [[FarAbove, FarBelow]] : AllSides;
        for (; ; farthest = Math.Max(farthest * nearer, FarthestZoomOfAll))
        {
            var good = Array.ConvertAll(sides, near => Array.FindAll(near, side => ShareAbroad(side, farthest) <= MostAbroad));
            var nearest = Array.FindIndex(good, near => near.Length > 0);
            if (nearest >= 0)
                return ([.. good.Skip(nearest).Take(2).SelectMany(near => near)], farthest);

            if (farthest <= FarthestZoomOfAll)
                return ([.. sides.SelectMany(near => near).OrderBy(side => ShareAbroad(side, farthest)).Take(1)], farthest);
        }
    }

    private float ShareAbroad(Vector2 pivot, float farthest) =>
        (ShareAbroadAt(pivot, farthest) + ShareAbroadAt(pivot, farthest / 2) + ShareAbroadAt(pivot, farthest / 4)) / 3;

    private float ShareAbroadAt(Vector2 pivot, float zoom)
    {
        const int columns = 9;
        const int rows = 2;
        var size = UsualSize * zoom / MapReach.UnitOfWorld;
        var (plate, abroad) = (MapRect.At(Place + (OnCity - pivot) * size, size), 0f);
        foreach (var land in _map.CountriesBelow(plate, columns, rows))
            abroad += land is not null && land != Country ? 1 : 0;

        return abroad / (columns * rows);
    }

    /// <summary>Shows the current power of the army, in green where the player would win, and the relation to the player.</summary>
    public void UpdateView(WorldSources world)
    {
        var power = CountryFacts.IsKnown.Read(world, CountryData) ? CountryFacts.UnitsPower.Read(world, CountryData) : null;
        _power.Text = power is { } known ? CountryFacts.UnitsPower.Write(known) : "";
        _power.Active = power is not null && ShowsArmy;
        Standing = power is null ? Standing.Stranger : CountryFacts.Standing.Read(world, CountryData);
        _isWeak = power is not null && _standing != Standing.Mine && WouldWin(world, CountryData);
        _power.Style = _isWeak ? WeakStyle : PowerStyle;
        _about.Ask ??= () => About(world);
    }

    private static bool WouldWin(WorldSources world, IGameCountryData country) =>
        world.Wars.CalculateCountriesBattleResult(world.Me.Key, country.Key) is { } battle && ForecastFacts.IsSure.Read(world, battle);

    public void ShowOrHideCircleMenu() => CircleMenu.ShowOrHide(this);

    private Standing Standing
    {
        set
        {
            if (_standing == value)
                return;

            _standing = value;
            _plate.Look = LookFor(value);
        }
    }

    /// <summary>
    /// Army power 1.1k; below it: Stranger · relation +6; and: You would win Kosovo now. Where others rule: Held by Germany · relation
    /// +100; and: Relation with its people +45
    /// </summary>
    private string About(WorldSources world)
    {
        if (_power.Text.Length == 0)
            return "";

        var standing = _standing switch
        {
            Standing.Mine => Terms.OwnColony,
            Standing.Ally => Terms.Ally,
            Standing.Friend => Terms.Friend,
            Standing.Enemy => Terms.Enemy,
            _ => Terms.Stranger,
        };
        var relation = CountryFacts.Relation.Read(world, CountryData) is { } points
            ? Text.Dot + world.Say(Terms.RelationIs, Figures.Signed(points))
            : "";
        var chance = _isWeak ? '\n' + world.Say(Terms.MissionInReach, CountryFacts.NameInText.Read(world, CountryData)) : "";
        var about = CountryFacts.IsHeldByOthers.Read(world, CountryData) && _standing != Standing.Mine
            ? $"{CountryFacts.Status.Read(world, CountryData)}{relation}\n{AboutPeople(world)}"
            : world.Say(standing) + relation;
        return $"{world.Say(Terms.PowerHeld)} {_power.Text}\n{about}{chance}";
    }

    private string AboutPeople(WorldSources world) => _standing == Standing.Ally
        ? world.Say(Terms.PeopleAreAllies)
        : $"{world.Say(Terms.PeoplesRelation)} "
            + CountryFacts.PeoplesRelation.Write(CountryFacts.PeoplesRelation.Read(world, CountryData) ?? 0);

    private ControlLook LookFor(Standing standing)
    {
        Colour? edge = _edge is not null ? _edge
            : standing == Standing.Mine ? Theme.Pale
            : standing == Standing.Friend ? null
            : Relations.SignOf(standing)?.Colour;
        return edge is { } colour
            ? Look with { Normal = Look.Normal with { Edge = colour, EdgeWidth = Math.Max(Look.Normal.EdgeWidth, 2) } }
            : Look;
    }

    private static ControlLook ComposeLook(float height, BoxStyle plate) => new()
    {
        Normal = plate,
        Hovered = plate with { Fill = Theme.Hover, Edge = Theme.Gold },
        Pressed = plate with { Fill = Theme.Well, Edge = Theme.Gold },
        Height = height,
    };

    /// <summary>A click on it is one on the capital.</summary>
    protected Button ComposePlate(params Widget[] parts)
    {
        var plate = new Button
        {
            Look = LookFor(Standing.Stranger),
            Padding = new Edges(7, 0, 10, 0),
            Children = [new Row { Gap = 7, Children = [new Flag { Picture = CountryData.Flag, Width = 22, Height = 16 }, .. parts] }],
        };
        plate.OnClick += () => OnClicked?.Invoke(this);
        return plate;
    }
}
