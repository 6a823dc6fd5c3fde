using System.Numerics;
using Engine.Widgets;
using Foundation.Values;
using Game.World.Records;
using Geography;

namespace Client.Map.Units;

/// <summary>
/// A rocket system, air defence or submarine on the map, in the colour of its owner. Only those of the player can be clicked.
/// </summary>
public sealed class MapUnitMark : MapMark
{
    private const float OwnSize = 38;

    /// <summary>Units of the screen, where treasures and names leave it little room.</summary>
    private const float SmallSize = 26;
    private const float ForeignSize = 24;

    /// <summary>Round ones would look like the signs of attacks.</summary>
    private const float ForeignRadius = 7;

    /// <summary>From farther away the unit is hidden, unless it is selected or sails. A share of the map's height.</summary>
    private const float FarthestZoom = 0.5f;

    /// <summary>The farthest zoom that shows foreign units: the world is full of them.</summary>
    private const float FarthestForeignZoom = 0.09f;

    /// <summary>Square units of the map.</summary>
    private const float SmallLand = 0.5f;

    /// <summary>Units of the map. So near a tiny country, which it could hide, a sign may stand beside its place.</summary>
    private const float NearTiny = 0.6f;

    private static readonly BoxStyle Plate = BoxStyles.Mark with { Radius = 999, EdgeWidth = 2 };

    /// <summary>Units of the screen for each unit of the map, at the farthest zoom from which ships are seen.</summary>
    private const float UnitFromAfar = 10.8f;

    /// <summary>How far a ship looks for the open sea, in units of the map, and in how many directions.</summary>
    private const int FarthestLook = 3;
    private const int Directions = 16;

    /// <summary>
    /// Beside its place in a port, and where the capital covers the whole land. Elsewhere right at its place: across the border it would
    /// seem to belong to a neighbour.
    /// </summary>
    private static readonly Vector2[] Aside = [new(0.5f, -0.6f), new(0.5f, 1.6f), new(-1, 0.5f), new(2, 0.5f)];

    private readonly Box? _foreignPlate;
    private readonly List<Image> _images = [];
    private readonly List<Button> _buttons = [];

    /// <summary>That of a tiny country beside a unit on land, whose sign would hide it.</summary>
    private readonly MapRect? _tinyLand;
    private bool _isSelected;
    private bool _isSailing;

    /// <param name="sea">The sides to which a ship can move to make room for other marks. None for units on land.</param>
    public MapUnitMark(PlayerWorldArmyUnitData unit, MapCountry? country, Picture? icon, Colour colour, bool isMine, WorldMap? sea)
    {
        (Unit, Place, IsAboutArmies) = (unit, unit.CurrentWorldMap2DPosition.GetVector2(), !isMine);
        Country = country;
        if (sea is null)
            _tinyLand = country?.Neighbours.Prepend(country).FirstOrDefault(IsTinyAndNear)?.MainRegion.Bounds;

        Berths = sea is not null ? FindBerths(sea, Place)
            : [Pivot, .. country?.MainRegion.Area < SmallLand || _tinyLand is not null ? Aside : []];
        (Pivot, OtherPivots) = (Berths[0], [.. Berths.Skip(1)]);
        if (!isMine)
        {
            (Rank, Zooms) = (MapRank.Last, (0, FarthestForeignZoom));
            Content = _foreignPlate = new Box
            {
                Width = ForeignSize,
                Height = ForeignSize,
                CatchesPointer = false,
                Children = [Sign(ForeignSize)],
            };
            Colour = colour;
            return;
        }

        (Rank, Zooms, Content, Small) = (MapRank.First, (0, FarthestZoom), Compose(OwnSize), Compose(SmallSize));

        bool IsTinyAndNear(MapCountry land) => IsTiny(land) && land.MainRegion.Bounds.Grown(NearTiny).Contains(Place);

        Image Sign(float size)
        {
            var image = new Image
            {
                Picture = icon,
                Tint = Theme.Bright,
                Width = MathF.Round(size * 0.68f),
                Height = MathF.Round(size * 0.68f),
                Anchors = Anchors.Centre,
            };
            _images.Add(image);
            return image;
        }

        Button Compose(float size)
        {
            var button = new Button
            {
                Look = new ControlLook
                {
                    Normal = Plate with { Edge = colour },
                    Hovered = Plate with { Fill = Theme.Hover, Edge = Theme.Gold },
                    Pressed = Plate with { Fill = Theme.Well, Edge = Theme.Gold },
                    Selected = Plate with { Fill = Theme.Hover, Edge = Theme.Gold, EdgeWidth = 3 },
                    Height = size,
                },
                Width = size,
                Height = size,
                Children = [Sign(size)],
            };
            button.OnClick += () => OnClicked?.Invoke(Unit);
            _buttons.Add(button);
            return button;
        }
    }

    public event Action<PlayerWorldArmyUnitData>? OnClicked;

    /// <summary>The pivots between which it can choose, the best one first.</summary>
    public IReadOnlyList<Vector2> Berths { get; }

    public PlayerWorldArmyUnitData Unit { get; }

    /// <summary>That of its owner. Others may get a new one with their first colony, the player never does.</summary>
    public Colour Colour { set => _foreignPlate?.Style = Plate with { Edge = value, Radius = ForeignRadius }; }

    public bool IsSelected
    {
        set
        {
            _isSelected = value;
            _buttons.ForEach(button => button.IsSelected = value);
            Rank = value ? MapRank.Selected : MapRank.First;
            ChooseZooms();
        }
    }

    /// <summary>A ship under way takes no room, so that marks on the coast don't move.</summary>
    public bool IsSailing
    {
        set
        {
            (_isSailing, TakesRoom) = (value, !value);
            ChooseZooms();
        }
    }

    /// <summary>
    /// The pivots with which a ship lies in the water at the farthest zoom. First comes the one right beside the coast, then those that
    /// leave room for others.
    /// </summary>
    public static IReadOnlyList<Vector2> FindBerths(WorldMap map, Vector2 place)
    {
        var toSea = Vector2.Zero;
        for (var i = 0; i < Directions; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
            var way = new Vector2(cos, sin);
            for (var far = 1; far <= FarthestLook; far++)
                if (map.IsWater(place + way * far))
                    toSea += way;
        }

        var middle = new Vector2(0.5f);
        return
        [
            toSea.Length() < 1 ? middle : middle - Vector2.Normalize(toSea) / 2,
            .. Aside.Where(pivot =>
            {
                var way = (middle - pivot) * OwnSize / UnitFromAfar;
                return map.IsWater(place + way / 2) && map.IsWater(place + way);
            }),
        ];
    }

    protected internal override bool CanStand(Vector2 pivot, float unit, bool isSmall)
    {
        if (_tinyLand is not { } tiny || _isSelected)
            return true;

        var size = new Vector2(_buttons.Count == 0 ? ForeignSize : isSmall ? SmallSize : OwnSize) / unit;
        return !MapRect.At(Place + (new Vector2(0.5f) - pivot) * size, size).Overlaps(tiny);
    }

    /// <summary>Goes after a unit that sails, and looks where it goes.</summary>
    /// <param name="smallestStep">Smaller steps can't be seen, and each one draws the map below it again.</param>
    public void Follow(float smallestStep)
    {
        var place = Unit.CurrentWorldMap2DPosition.GetVector2();
        var way = place - Place;
        if (way.Length() < smallestStep)
            return;

        if (MathF.Abs(way.X) > 0.001f)
            foreach (var image in _images)
                image.Mirrored = way.X < 0;

        Place = place;
    }

    /// <summary>A sailing or selected unit of the player is shown at any distance.</summary>
    private void ChooseZooms()
    {
        if (_buttons.Count > 0)
            Zooms = (0, _isSelected || _isSailing ? float.MaxValue : FarthestZoom);
    }
}
