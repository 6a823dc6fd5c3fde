using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map.Traffic;

/// <summary>Traffic that only decorates the map. It stays below names and marks, and is hidden when the map is seen from afar.</summary>
public abstract partial class BaseMover : BaseWorldMapView
{
    /// <summary>Shares of the map's height: where more is seen, ships and planes vanish, and then rest.</summary>
    private const float FarthestZoom = 0.42f;
    private const float RestingZoom = 0.5f;

    private readonly SceneObject _sky = new() { Name = "Sky", Active = false };
    private readonly List<BaseMovable> _allShowedMovables = [];
    private readonly Stack<BaseMovable> _movablesPool = [];
    [Service] private Clock _clock;
    private float _wait;

    /// <summary>Units of the map in a second of game time.</summary>
    public float Speed { get; init; } = 2.5f;

    /// <summary>Real seconds from one to the next.</summary>
    public float Frequency { get; init; } = 10;

    public int MaxMovables { get; init; } = 10;

    /// <summary>A source of chance of its own: this code is only for show, and must not change the draws of the world.</summary>
    protected IRandomSource Random { get; } = new RandomSource();

    public override void Init()
    {
        // In an object of its own: this one is switched off while the map is cleared, and a zoom must not switch it on again.
        Owner.Add(new SceneObject { Name = "Traffic", Children = [_sky] });
        WorldMap.Camera.OnZoomChanged += Fit;
        Fit(WorldMap.Camera.Zoom);
    }

    protected override void EachFrame()
    {
        if (!_sky.Active)
            return;

        if (_clock.DeltaTime > 0)
            SendNext();

        // Also in a pause: the player may zoom, and names take their place.
        var isNear = WorldMap.Camera.Zoom < FarthestZoom;
        for (var i = _allShowedMovables.Count - 1; i >= 0; i--)
        {
            var movable = _allShowedMovables[i];
            var isUnderWay = movable.Move(_clock.DeltaTime * Speed);
            movable.Fade(isUnderWay && isNear && WorldMap.Room.IsFreeAt(movable.Place), _clock.UnscaledDeltaTime);
            if (!isUnderWay && movable.Alpha == 0)
                Rest(i);
        }
    }

    protected override void WhenDestroyed() => WorldMap.Camera.OnZoomChanged -= Fit;

    protected abstract BaseMovable Create();

    /// <returns>Null when there is no way to go now.</returns>
    protected abstract Route? FindRoute();

    private void SendNext()
    {
        _wait -= _clock.UnscaledDeltaTime;
        if (_wait > 0 || _allShowedMovables.Count >= MaxMovables)
            return;

        _wait = Frequency;
        if (FindRoute() is { } route)
            Start(route);
    }

    private void Start(Route route)
    {
        if (!_movablesPool.TryPop(out var movable))
            _sky.Add(movable = Create());

        _allShowedMovables.Add(movable);
        movable.StartMove(route);
        (movable.Active, movable.Alpha) = (true, 0);
        Fit(WorldMap.Camera.Zoom);
    }

    private void Rest(int index)
    {
        var movable = _allShowedMovables[index];
        _allShowedMovables.RemoveAt(index);
        movable.Active = false;
        _movablesPool.Push(movable);
    }

    private void Fit(float zoom)
    {
        _sky.Active = zoom < RestingZoom;
        foreach (var movable in _allShowedMovables)
            movable.Fit(WorldMap.Camera.UnitsPerPoint);
    }
}

/// <summary>A way over the map, bent like a bow.</summary>
/// <param name="Rise">How far its middle is above the straight line; below 0 it is lower.</param>
public readonly record struct Route(Vector2 Start, Vector2 Target, float Rise)
{
    public float Length => Vector2.Distance(Start, Target);

    /// <param name="share">0 is the start, 1 the target.</param>
    public Vector2 At(float share) => Vector2.Lerp(Start, Target, share) + new Vector2(0, MathF.Sin(MathF.PI * share) * Rise);
}

/// <summary>Goes its way once, looking where it goes.</summary>
public abstract class BaseMovable : MapFigure
{
    /// <summary>Units of the screen. Smaller steps can't be seen, and each one draws the map below it again.</summary>
    private const float SmallestStep = 0.5f;

    private Route _route;
    private float _passed;
    private float _smallestStep;

    protected BaseMovable() =>
        (Pivot, LocalPosition, Tint) = (new Vector2(0.5f), new Vector3(0, 0, MapDepth.BackgroundShips), Theme.Bright);

    public Vector2 Place => new(LocalPosition.X, LocalPosition.Y);

    /// <summary>In units of the map.</summary>
    protected float Length { get; init; }

    /// <summary>In units of the screen: it stays visible, and small.</summary>
    protected (float Least, float Most) LengthOnScreen { get; init; }

    public void StartMove(Route route)
    {
        (_route, _passed) = (route, 0);
        Stand(0);
    }

    /// <returns>False when it has arrived.</returns>
    public bool Move(float way)
    {
        _passed += way;
        var share = Math.Min(_passed / _route.Length, 1);
        if (Vector2.Distance(_route.At(share), Place) >= _smallestStep)
            Stand(share);

        return share < 1;
    }

    /// <param name="unitsPerPoint">Units of the map for each unit of the screen.</param>
    public void Fit(float unitsPerPoint)
    {
        LocalScale = new Vector2(Math.Clamp(Length, LengthOnScreen.Least * unitsPerPoint, LengthOnScreen.Most * unitsPerPoint));
        _smallestStep = SmallestStep * unitsPerPoint;
    }

    protected abstract void LookAlong(Vector2 way);

    private void Stand(float share)
    {
        var place = _route.At(share);
        LocalPosition = LocalPosition with { X = place.X, Y = place.Y };
        LookAlong(_route.At(share + 0.01f) - place);
    }
}
