using System.Numerics;
using Client.Map.Names;
using Client.Map.Travellers;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Geography;

namespace Client.Map.Marks;

/// <summary>
/// Shows each attack that is being prepared: where it will happen, who comes from where, and how long he needs. A click on the sign opens
/// what can be done.
/// </summary>
public sealed partial class AttackSigns : BaseWorldMapView
{
    private readonly List<AttackSign> _signs = [];
    private readonly Dictionary<AnnouncedAttack, AttackSign> _ofAttacks = [];
    [Service] private WorldSources _world;
    [Service] private AnnouncedAttacks _attacks;

    public override void Init()
    {
        _attacks.OnAnnounced += Show;
        _attacks.OnUpdated += ShowTimes;
        _attacks.OnEnded += Remove;
    }

    /// <returns>Null where one of the countries isn't on the map. The caller has to destroy it after the attack.</returns>
    /// <param name="name">Of the target, if its sign may say that.</param>
    /// <param name="explain">The tooltip of the sign.</param>
    public AttackSign? Add(string attackerKey, string targetKey, string? name, Func<string> explain)
    {
        if (WorldMap.World.FindByKey(attackerKey) is not { } attacker || WorldMap.World.FindByKey(targetKey) is not { } target)
            return null;

        var sign = new AttackSign(attacker, target, name, explain, _world.Me.IsPlayerCountry(targetKey));
        _signs.Add(sign);
        sign.AtEnd(() => _signs.Remove(sign));
        WorldMap.Add(sign);
        return sign;
    }

    protected override void EachFrame()
    {
        foreach (var sign in _signs)
            sign.Fit(WorldMap.Camera.UnitsPerPoint, WorldMap.Room);
    }

    protected override void WhenDestroyed()
    {
        _attacks.OnAnnounced -= Show;
        _attacks.OnUpdated -= ShowTimes;
        _attacks.OnEnded -= Remove;
    }

    private void Show(AnnouncedAttack attack)
    {
        var (attacker, target) = (attack.Warning.AttackerData, attack.Warning.DefenderData);
        var name = target.Key == _world.Me.BaseCountryKey ? null : CountryFacts.Name.Read(_world, target);
        if (Add(attacker.Key, target.Key, name, () => $"{attack.Warning.Sentence(_world)}\n{attack.About(_world)}") is not { } sign)
            return;

        _ofAttacks[attack] = sign;
        sign.Plate.Button.OnClick += () => _attacks.Open(attack);
        ShowTime(attack, sign);
    }

    private void ShowTimes()
    {
        foreach (var (attack, sign) in _ofAttacks)
            ShowTime(attack, sign);
    }

    private void ShowTime(AnnouncedAttack attack, AttackSign sign)
    {
        var seconds = (int)Math.Ceiling(attack.Warning.SecondsLeft(_world) ?? 0);
        sign.Show(seconds > 0 ? Figures.Countdown(seconds) : "!", attack.IsLost);
    }

    private void Remove(AnnouncedAttack attack)
    {
        if (_ofAttacks.Remove(attack, out var sign))
            sign.Destroy();
    }
}

/// <summary>The way of an announced attack, and at its target a plate or, on land that is small from afar, only a sign.</summary>
public sealed class AttackSign : SceneObject
{
    private const float WayWidth = 4;
    private const float WayDash = 10;
    private const float ArrowSize = 26;
    private const float WayEdge = 1.6f;

    /// <summary>Units of the screen that names keep free at the arrow. With more, the sign beside it had no room.</summary>
    private const float HeadSize = 8;

    /// <summary>Units of the screen from the middle of the attacker's land in which the way would touch his name.</summary>
    private const float RoomOfName = 22;

    /// <summary>Units of the screen between a name and the end of the way.</summary>
    private const float BesideMarks = 5;

    /// <summary>Units of the screen. On a shorter way an arrow would only cover both countries.</summary>
    private const float ShortestWay = 30;

    /// <summary>The share of the way, and the units of the map at most, that stay free for the names at its ends.</summary>
    private const float FreePart = 0.15f;
    private const float MostFree = 1;

    /// <summary>Units of the screen from the middle of the target in which the arrow would touch the sign.</summary>
    private const float RoomOfSign = 30;

    /// <summary>Units of the screen. On smaller land, the plate below the name would lie in another country.</summary>
    private const float LandOfPlate = 150;

    private static readonly Picture Swords = new("icons/crossed-swords");

    /// <summary>Stronger than the colours of signs, and with a light edge: the way leads over land of any colour.</summary>
    private static readonly Colour Danger = Colour.Parse("#B92F2C");
    private static readonly Colour Calm = Colour.Parse("#3C4859");

    /// <summary>Lets the name of the player's empire make room for the arrow.</summary>
    private readonly MapMark? _head;
    private readonly Vector2 _from;
    private readonly Vector2 _to;

    /// <summary>The part of the way that is drawn where no name stands at its ends, in units of the map.</summary>
    private (float Start, float End) _usual;
    private (float Start, float End) _seen;
    private float _unitsPerPoint;

    internal AttackSign(MapCountry attacker, MapCountry target, string? name, Func<string> explain, bool isMine)
    {
        if (isMine)
            Add(_head = new Head
            {
                Rank = MapRank.Gift,
                Zooms = (EmpireName.NearestZoom, float.MaxValue),
                Content = new Widget { Width = HeadSize, Height = HeadSize },
            });

        (_from, _to) = (attacker.LabelPlace.Position, target.LabelPlace.Position);
        Plate = new CountrySign(target, Swords, hasTime: true, name: null, explain);
        Spot = new CountrySign(target, Swords, hasTime: false, name, explain);
        Spot.Button.OnClick += Plate.Button.Click;
        Add(Way);
        Add(Plate);
        Add(Spot);
    }

    public CountrySign Plate { get; }

    /// <summary>Its replacement from afar.</summary>
    public CountrySign Spot { get; }

    public PathRenderer Way { get; } = new() { LocalPosition = new Vector3(0, 0, MapDepth.BelowNames), PassesNames = true };

    /// <summary>Whether a sign stands in place of the name, which has no room beside it.</summary>
    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static bool NamesTarget(MapCountry target, float unit) => HasOnlySpot(target, unit) && CountrySign.NamesLand(target, unit);

    private static bool HasOnlySpot(MapCountry target, float unit) => MathF.Sqrt(target.MainRegion.Area) * unit < LandOfPlate;

    /// <param name="isLost">Whether the country would fall.</param>
    public void Show(string time, bool isLost)
    {
        Plate.Time = time;
        Plate.Colour = Spot.Colour = isLost ? Theme.Bad : Theme.Pale;
        Way.SetColor(isLost ? Danger : Calm, 1);
    }

    /// <summary>Keeps the way as broad at every zoom.</summary>
    /// <param name="unitsPerPoint">Units of the map for each unit of the screen.</param>
    internal void Fit(float unitsPerPoint, MapRoom room)
    {
        if (_unitsPerPoint != unitsPerPoint)
        {
            _unitsPerPoint = unitsPerPoint;
            (Way.StartWidth, Way.EndWidth, Way.EdgeWidth) =
                (WayWidth * unitsPerPoint, WayWidth * unitsPerPoint, WayEdge * unitsPerPoint);
            (Way.Dash, Way.IconSize) = (WayDash * unitsPerPoint, ArrowSize * unitsPerPoint);

            var isFar = HasOnlySpot(Plate.Country!, 1 / unitsPerPoint);
            if (isFar != Spot.IsWanted || isFar == Plate.IsWanted)
            {
                (isFar ? Spot : Plate).Show();
                (isFar ? Plate : Spot).Hide();
            }

            var length = Vector2.Distance(_from, _to);
            var free = Math.Min(FreePart * length, MostFree);
            var freeAtEnd = Math.Min(isFar ? Math.Max(free, RoomOfSign * unitsPerPoint) : free, length);
            _usual = (Math.Max(free, RoomOfName * unitsPerPoint), length - freeAtEnd);
            _head?.Place = PlaceAt(_usual.End);
        }

        ShowWay(room);
        Way.Active = room.HasTraffic && Way.Length > ShortestWay * unitsPerPoint;
        if (_head is not null && _head.IsWanted != Way.Active)
        {
            if (Way.Active)
                _head.Show();
            else
                _head.Hide();
        }
    }

    /// <summary>Begins and ends it beside names and marks, unless too little of it would be left between them.</summary>
    private void ShowWay(MapRoom room)
    {
        var (start, end) = (FindFree(room, _usual.Start, 1), FindFree(room, _usual.End, -1));
        if (end - start < ShortestWay * _unitsPerPoint)
            (start, end) = _usual;

        if (_seen == (start, end))
            return;

        _seen = (start, end);
        Way.ShowPath(PlaceAt(start), PlaceAt(end));
    }

    /// <param name="side">1 looks for it ahead, and -1 back on the way.</param>
    private float FindFree(MapRoom room, float distance, int side)
    {
        const int mostMarks = 3;
        var ahead = Vector2.Normalize(_to - _from) * side;
        for (var i = 0; i < mostMarks && room.MarkAt(PlaceAt(distance), BesideMarks) is { } mark; i++)
        {
            var corner = new Vector2(ahead.X > 0 ? mark.Right : mark.Left, ahead.Y > 0 ? mark.Top : mark.Bottom);
            var ways = (corner - PlaceAt(distance)) / ahead;
            distance += side * (Math.Min(Math.Abs(ways.X), Math.Abs(ways.Y)) + _unitsPerPoint);
        }

        return distance;
    }

    private Vector2 PlaceAt(float distance) => _from + Vector2.Normalize(_to - _from) * distance;

    /// <summary>The room of the arrow. Nothing else keeps off it.</summary>
    private sealed class Head : MapMark
    {
        protected internal override bool IsPrinted => true;
    }
}
