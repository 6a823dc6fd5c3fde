using System.Numerics;
using Engine.Widgets;
using Geography;

namespace Client.Map;

/// <summary>
/// Something that stands at a place of the map: a name, a badge, a ship. Its content counts in units of the screen, at every zoom. Add it
/// anywhere below the <see cref="GameMap"/>; the <see cref="MapRoom"/> there shows it where there is room.
/// </summary>
/// <remarks>
/// For each distance the room asks for its size (<see cref="ScaleAt"/>), which of its pivots may be used (<see cref="CanStand"/>), and what
/// it covers (<see cref="AsideAt"/>, <see cref="AboveAt"/>). It asks again after <see cref="MeasureAgain"/>. Only where the mark can't be seen
/// while the map rests, it may <see cref="Move"/>.
/// </remarks>
public class MapMark : Widget
{
    /// <summary>Square units of the map. Luxembourg has more.</summary>
    private const float TinyLand = 0.1f;

    private MapRoom? _room;

    public MapMark()
    {
        Pivot = new Vector2(0.5f);
        Active = false;
        AtDepth = MapDepth.Marks;

        // Until it has room, and so a size on the screen: as large as on the map, a single letter would cover half of Europe.
        LocalScale = Vector2.Zero;
    }

    /// <summary>The point of the map where its <see cref="Widget.Pivot"/> stands. It may move in every frame.</summary>
    public Vector2 Place
    {
        get => new(LocalPosition.X, LocalPosition.Y);
        set => LocalPosition = new Vector3(value, LocalPosition.Z);
    }

    /// <summary>One of <see cref="MapDepth"/>.</summary>
    public float AtDepth
    {
        get => LocalPosition.Z;
        set => LocalPosition = LocalPosition with { Z = value };
    }

    public MapRank Rank { get; set { if (field != value) { field = value; _room?.LookNow(); } } }

    /// <summary>The country it belongs to. Among marks of one rank, those of larger countries come first.</summary>
    public MapCountry? Country { get; init; }

    /// <summary>Whether a click on it is one on its country.</summary>
    public bool StandsForCountry { get; init; }

    /// <summary>Whether it tells of a foreign unit or an attack.</summary>
    public bool IsAboutArmies { get; init; }

    /// <summary>Whether it is only seen where the name of its country has no room, or is covered. Names must have a higher rank.</summary>
    public bool StandsForName { get; set { if (field != value) { field = value; _room?.LookNow(); } } }

    /// <summary>Other pivots, for places where its own has too little room. The one with the most room is taken.</summary>
    public IReadOnlyList<Vector2> OtherPivots { get; init; } = [];

    /// <summary>Off for moving things: they cover others and are covered, depending on their depth.</summary>
    public bool TakesRoom { get; set { if (field != value) { field = value; _room?.LookNow(); } } } = true;

    /// <summary>The zooms between which it may be seen at all, ends included.</summary>
    public (float Nearest, float Farthest) Zooms
    {
        get;
        set { if (field != value) { field = value; _room?.LookNow(); } }
    } = (0, float.MaxValue);

    /// <summary>What the player sees where there is room.</summary>
    public Widget? Content { get; init { field = value; Add(value!); } }

    /// <summary>A smaller replacement for places without room. Without one, the mark is hidden until a nearer zoom.</summary>
    public Widget? Small { get; init { field = value; Add(value!); value!.Active = false; } }

    /// <summary>Whether the game wants to show it. It also needs room.</summary>
    public bool IsWanted { get; private set; } = true;

    public void Show() => Want(true);

    public void Hide() => Want(false);

    /// <summary>Whether it is a part of the ground, which whatever passes by may cover.</summary>
    protected internal virtual bool IsPrinted => false;

    /// <summary>Units of the screen that stay free around it.</summary>
    protected internal virtual float RoomAround => 3;

    /// <summary>Whether it is only seen together with its place on the map.</summary>
    protected internal virtual bool NeedsPlaceAt(float unit) => false;

    /// <summary>Whether lines on the map end beside it, so that its letters can be read.</summary>
    protected internal virtual bool CutsLines => false;

    /// <summary>Whether names, and other marks that can't shrink, get their room first.</summary>
    protected internal virtual bool ComesAfterNames => Small is not null;

    /// <summary>Whether it may <see cref="Move"/> while its usual place can't be seen.</summary>
    protected internal virtual bool CanMove => false;

    /// <summary>Whether it stands somewhere else than usually.</summary>
    public bool IsElsewhere { get; protected set; }

    /// <summary>Whether it is seen at this place of the map.</summary>
    public bool Covers(Vector2 place)
    {
        var seen = Small is { Active: true } small ? small : Content ?? this;
        var share = ToLocal(place) / seen.Size + Pivot;
        return share is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
    }

    /// <summary>How many units of the screen each of its own takes up.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <returns>0 where it can't be seen.</returns>
    protected internal virtual float ScaleAt(float unit) => 1;

    /// <summary>Whether its small replacement may be seen from this distance.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    protected internal virtual bool ShrinksAt(float unit) => true;

    /// <summary>Whether one of its pivots may be used at this distance.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <param name="isSmall">Whether its small replacement is seen.</param>
    protected internal virtual bool CanStand(Vector2 pivot, float unit, bool isSmall) => true;

    /// <summary>How far it stands from its place, in units of the screen, so that it doesn't hide small land.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <param name="size">Its own size on the screen.</param>
    /// <param name="isSmall">Whether its small replacement is seen.</param>
    protected internal virtual Vector2 AsideAt(float unit, Vector2 size, bool isSmall) => Vector2.Zero;

    /// <summary>What it fills above and beside itself, from near only, in units of the screen around its middle.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    protected internal virtual MapRect AboveAt(float unit) => default;

    /// <summary>Whether a part of the map may have a place for it.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    protected internal virtual bool CanBeSeenIn(in MapRect view, float unit) => Country?.MainRegion.Bounds.Overlaps(view) == true;

    /// <summary>Goes back to its usual place if that is free in the view, and otherwise to another one.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    /// <param name="isSeen">Whether it can be seen where it stands: then it needs a good reason to leave.</param>
    /// <returns>Whether it has moved.</returns>
    protected internal virtual bool Move(float unit, FreeRoom room, bool isSeen) => false;

    /// <summary>Call it when <see cref="AsideAt"/> has other answers than before.</summary>
    protected void MeasureAgain() => _room?.MeasureAgain(this);

    /// <summary>Whether a mark right on a country would hide all of it.</summary>
    internal static bool IsTiny(MapCountry country) => country.MainRegion.Area < TinyLand;

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        Enter();
    }

    protected override void DetachedFromScene()
    {
        base.DetachedFromScene();
        _room?.Remove(this);
        _room = null;
    }

    protected override void ActivityChanged()
    {
        base.ActivityChanged();
        Enter();
    }

    private void Want(bool isWanted)
    {
        IsWanted = isWanted;
        Enter();
        _room?.LookNow();
    }

    // A mark from a pool is added to the map long after it was created.
    private void Enter()
    {
        if (_room is null && GetInParents<GameMap>() is { } map)
        {
            _room = map.Room;
            _room.Add(this);
        }
    }
}

/// <summary>Which marks get room first.</summary>
public enum MapRank
{
    /// <summary>Only where all others have left room.</summary>
    Last = -1,

    Usual = 0,

    /// <summary>For the player's own countries, wars, enemies, and names of large countries.</summary>
    First,

    /// <summary>Names of great empires, and of countries at war.</summary>
    Named,

    /// <summary>The name of the player's home and the gifts around it, and homes of rulers with a few colonies.</summary>
    Gift,

    /// <summary>The player's home, which must always be found, attacks, and marks that soon disappear.</summary>
    Home,

    /// <summary>Opened or selected by the player: always visible, and everything else makes room.</summary>
    Selected,
}
