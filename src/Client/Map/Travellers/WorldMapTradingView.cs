using System.Numerics;
using Client.Views;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Economy.Trading;
using Game.World.Players;
using Geography;

namespace Client.Map.Travellers;

/// <summary>
/// Moves the player's air ships over the map: to the country that wants the goods and home again, following the missions.
/// </summary>
public sealed partial class WorldMapTradingView : BaseWorldMapView
{
    private readonly List<AirShip> _airShips = [];
    [Service] private IWorldTradingsMissionsManager _trade;
    [Service] private IWorldPlayersManager _players;
    [Service] private Clock _clock;

    public IReadOnlyList<AirShip> AirShips => _airShips;

    public override void Init()
    {
        foreach (var mission in _trade.GetAllTargetStatusMissions(TradingMissionStatus.Processing))
            ShowFlyAirShipInTradingMission(mission);
    }

    protected override void WhenCreated()
    {
        _trade.OnStartedMission += ShowFlyAirShipInTradingMission;
        _trade.OnRemovedMission += Land;
        WorldMap.Camera.OnZoomChanged += Fit;
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < _airShips.Count; i++)
        {
            var airShip = _airShips[i];
            airShip.Move(_clock.DeltaTime);
            var hasRoom = WorldMap.Room.IsFreeAt(airShip.Place);
            for (var other = 0; other < i && hasRoom; other++)
                hasRoom = !airShip.Touches(_airShips[other]);

            airShip.Fade(hasRoom, _clock.UnscaledDeltaTime);
            airShip.Figure.Active = WorldMap.Room.HasTraffic;
            airShip.Path.Active = airShip.Figure.Active && airShip.HasLongWay;
            if (airShip.Path.Active)
                airShip.EndBefore(WorldMap.Room.MarkAt(airShip.Target, AirShip.ArrowSize / 2));
        }
    }

    protected override void WhenDestroyed()
    {
        _trade.OnStartedMission -= ShowFlyAirShipInTradingMission;
        _trade.OnRemovedMission -= Land;
        WorldMap.Camera.OnZoomChanged -= Fit;
    }

    private void ShowFlyAirShipInTradingMission(TradingMissionData mission)
    {
        var world = WorldMap.World;
        if (world.FindByKey(_players.GetMyPlayerData().BaseCountryKey) is not { } home
            || world.FindByKey(mission.ClientCountryKey) is not { } client)
            return;

        var airShip = new AirShip(mission, home.CapitalPosition, client.CapitalPosition);
        airShip.Fit(WorldMap.Camera.UnitsPerPoint, WorldMap.Camera.Zoom);
        Owner.Add(airShip.Path);
        Owner.Add(airShip.Figure);
        _airShips.Add(airShip);
    }

    private void Land(TradingMissionData mission)
    {
        if (_airShips.Find(airShip => airShip.Mission == mission) is not { } landed)
            return;

        _airShips.Remove(landed);
        landed.Path.Destroy();
        landed.Figure.Destroy();
    }

    private void Fit(float zoom)
    {
        foreach (var airShip in _airShips)
            airShip.Fit(WorldMap.Camera.UnitsPerPoint, zoom);
    }
}

/// <summary>A fleet under way, and the way that it takes.</summary>
public sealed class AirShip
{
    /// <summary>Units of the screen, as all sizes here. The arrow stands at the end of its way.</summary>
    public const float ArrowSize = 14;

    private const float LargestSize = 32;
    private const float SmallestSize = 15;

    /// <summary>Units of the map, between these limits.</summary>
    private const float SizeOnMap = 0.85f;

    /// <summary>Where more of the world is seen, only its way is left.</summary>
    private const float FarthestZoom = 0.22f;

    /// <summary>Units of the screen from home in which it isn't seen, since all air ships start and land at the same place.</summary>
    private const float WayToAppear = 50;

    /// <summary>Units of the screen between two air ships.</summary>
    private const float WayBetween = 40;

    private const float LineWidth = 2;
    private const float Dash = 7;

    /// <summary>Units of the screen. From afar, shorter ways would only be dashes around home.</summary>
    private const float ShortestWay = 140;

    /// <summary>How clear the end of its way is. From afar, where no air ship is seen, many ways cross whole continents.</summary>
    private const float Opacity = 0.7f;
    private const float OpacityFromAfar = 0.25f;

    /// <summary>How high its way rises, as a share of its length, and the straight parts that it consists of.</summary>
    private const float Elevation = 0.05f;
    private const int Legs = 32;

    /// <summary>Smaller steps can't be seen, and each one draws the map below it again.</summary>
    private const float SmallestStep = 0.3f;

    private readonly MissionProgress _progress;
    private readonly Vector2 _home;
    private readonly Vector2[] _way = new Vector2[Legs + 1];
    private MapRect? _sign;
    private float _smallestStep;
    private float _unitsPerPoint;
    private bool _isNear;

    public AirShip(TradingMissionData mission, Vector2 home, Vector2 target)
    {
        (Mission, _progress, _home, Target) = (mission, new MissionProgress(mission), home, target);

        // All ways begin at the same place, where they would be a tangle.
        Path.StartColour = Theme.Route.WithOpacity(0);
        ShowWay(1);
        Move(0);
    }

    public TradingMissionData Mission { get; }

    public Vector2 Target { get; }

    public PathRenderer Path { get; } = new() { LocalPosition = new Vector3(0, 0, MapDepth.BelowNames) };

    public MapFigure Figure { get; } = new()
    {
        Picture = new Picture("signs/air-ship"),
        Tint = Theme.Bright,
        Pivot = new Vector2(0.5f),
        LocalPosition = new Vector3(0, 0, MapDepth.Travellers),
    };

    public Vector2 Place => new(Figure.LocalPosition.X, Figure.LocalPosition.Y);

    public bool HasLongWay => Vector2.Distance(_home, Target) > ShortestWay * _unitsPerPoint;

    public bool Touches(AirShip other) => other.Figure.Alpha > 0 && IsWithin(WayBetween, other.Place);

    /// <summary>Ends its way in front of the sign at its target, which would hide the arrow or half of it.</summary>
    public void EndBefore(MapRect? sign)
    {
        if (sign == _sign)
            return;

        _sign = sign;
        var (free, hidden) = (0f, 1f);
        for (var i = 0; i < 10 && sign is { } land; i++)
        {
            var middle = (free + hidden) / 2;
            (free, hidden) = land.Contains(PlaceAt(middle)) ? (free, middle) : (middle, hidden);
        }

        ShowWay(sign is null ? 1 : free);
    }

    /// <summary>Lets it appear or vanish.</summary>
    public void Fade(bool hasRoom, float seconds) =>
        Figure.Fade(_isNear && hasRoom && !IsWithin(WayToAppear, _home), seconds);

    public void Move(float seconds)
    {
        _progress.Move(seconds);

        // There in one half of the time, and back in the other, with soft starts and ends.
        var place = PlaceAt((1 - MathF.Cos(_progress.Share * MathF.Tau)) / 2);
        if (Vector2.Distance(place, Place) < _smallestStep)
            return;

        Figure.LocalPosition = Figure.LocalPosition with { X = place.X, Y = place.Y };
        Figure.Mirrored = Target.X < _home.X != _progress.Share > 0.5f;
    }

    /// <summary>
    /// Keeps all sizes on the screen at every zoom. From afar the air ships are smaller, or they would cover whole countries.
    /// </summary>
    /// <param name="unitsPerPoint">Units of the map for each unit of the screen.</param>
    /// <param name="zoom">The share of the world's height that is seen.</param>
    public void Fit(float unitsPerPoint, float zoom)
    {
        (_unitsPerPoint, _isNear) = (unitsPerPoint, zoom < FarthestZoom);
        Figure.LocalScale = new Vector2(Math.Clamp(SizeOnMap, SmallestSize * unitsPerPoint, LargestSize * unitsPerPoint));
        (Path.StartWidth, Path.EndWidth) = (LineWidth * unitsPerPoint, LineWidth * unitsPerPoint);
        Path.EndColour = Theme.Route.WithOpacity(_isNear ? Opacity : OpacityFromAfar);
        (Path.Dash, Path.IconSize) = (Dash * unitsPerPoint, ArrowSize * unitsPerPoint);
        _smallestStep = SmallestStep * unitsPerPoint;
    }

    private void ShowWay(float share)
    {
        for (var i = 0; i <= Legs; i++)
            _way[i] = PlaceAt(share * i / Legs);

        Path.ShowPath(_way);
    }

    private bool IsWithin(float points, Vector2 place) => Vector2.Distance(Place, place) < points * _unitsPerPoint;

    private Vector2 PlaceAt(float share) => MapLine.PlaceOnArc(_home, Target, Elevation, share);
}
