using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Foundation.Time;
using Geography;

namespace Client.Map;

/// <summary>
/// Moves the camera over the map: the player drags, turns the wheel and uses the keys, the game flies it to where something happens. Others
/// may push the camera itself as well; its limits hold for all.
/// </summary>
public sealed class MapCamera : Component, IDragTarget, IWheelTarget
{
    public const float NearestZoom = 0.046f;

    private const float DepthOfHeight = 1.3f;
    private const float NotchZoom = 0.82f;
    private const float FramingRoom = 1.35f;

    /// <summary>Screens a second, so that a sudden jerk doesn't throw the map away.</summary>
    private const float FastestGlide = 2.5f;

    private Clock _clock = null!;
    private Stage _stage = null!;
    private Keyboard _keyboard = null!;
    private Vector2? _grabbed;
    private Vector2 _speed;
    private Vector2 _before;
    private Vector2 _rest;
    private Vector2 _pivot;
    private Vector2 _pivotPlace;
    private float? _wantedHeight;
    private float _snappedHeight;
    private Vector2 _phase;
    private float _depth;
    private int _flights;

    /// <summary>The number of the flight that is going on, or 0.</summary>
    private int _flight;

    /// <summary>The zoom is new; icons, names and lines follow it.</summary>
    public event Action<float>? OnZoomChanged;

    /// <summary>Follows every flight, also one that took no time or that another flight or the player's hand cut short.</summary>
    public event Action? OnFlyEnd;

    public required Camera Camera { get; init; }

    /// <summary>The visible height as a share of the map's height: 1 shows the whole world.</summary>
    public float Zoom => Camera.VisibleHeight / MapProjection.Frame.Height;

    /// <summary>Whether the player's mouse and keys move the camera. Clicks are reported all the same.</summary>
    public bool AllowsUser
    {
        get;
        set
        {
            field = value;
            if (!value)
                Halt();
        }
    } = true;

    /// <summary>Whether the keys move the camera, as long as the player may do so at all.</summary>
    public bool AllowsKeys { get; set; } = true;

    public bool IsFlying => _flight != 0;

    private Vector2 Centre => new Vector2(Camera.LocalPosition.X, Camera.LocalPosition.Y) + _rest;

    public void Construct(Clock clock, Stage stage, Keyboard keyboard) => (_clock, _stage, _keyboard) = (clock, stage, keyboard);

    /// <summary>The zoom that frames the main part of a country.</summary>
    public float ZoomExtentsOf(MapCountry country)
    {
        var (bounds, screen) = (country.MainRegion.Bounds, _stage.Size);
        return FramingRoom * Math.Max(bounds.Height, bounds.Width * screen.Y / screen.X) / MapProjection.Frame.Height;
    }

    /// <summary>Flies to a point in real time, so that a paused game may begin with a flight.</summary>
    /// <param name="seconds">0 jumps within the call.</param>
    public Task FlyTo(Vector2 point, float seconds, float zoom)
    {
        Halt();
        var height = Math.Clamp(zoom, NearestZoom, 1) * MapProjection.Frame.Height;
        var end = Limited(point, height);
        var id = _flight = ++_flights;
        if (seconds > 0)
            return Fly(new Flight(Centre, Camera.VisibleHeight, end, height), seconds, id);

        Show(end, height);
        return End(id);
    }

    /// <inheritdoc cref="FlyTo(Vector2, float, float)"/>
    public Task FlyTo(MapCountry country, float seconds, float zoom) => FlyTo(country.MainRegion.Bounds.Center, seconds, zoom);

    /// <summary>The point of the map at a point of the screen.</summary>
    public Vector2 ToMap(Vector2 screen) => ToMap(screen, Centre, Camera.VisibleHeight);

    void IDragTarget.DragStarted(Pointer pointer)
    {
        if (!AllowsUser)
            return;

        Halt();
        _flight = 0;
        _grabbed = ToMap(pointer.Position - pointer.Delta);
    }

    void IDragTarget.Dragged(Pointer pointer)
    {
        // The point that was grabbed stays below the pointer, however the two round.
        if (_grabbed is { } grabbed)
            Show(Centre + grabbed - ToMap(pointer.Position), Camera.VisibleHeight);
    }

    void IDragTarget.DragEnded(Pointer pointer) => _grabbed = null;

    bool IWheelTarget.WheelTurned(Pointer pointer)
    {
        if (AllowsUser)
            ZoomBy(MathF.Pow(NotchZoom, pointer.Wheel), pointer.Position);

        return true;
    }

    protected override void WhenStarted() => _before = Centre;

    // Late, when everybody has pushed.
    protected override void EachFrameLate()
    {
        // Before the first picture nobody knows how large the screen is.
        if (_stage.PixelsPerUnit == 0)
            return;

        var seconds = _clock.UnscaledDeltaTime;
        if (Camera.LocalPosition.Z != _depth && _depth != 0)
            Camera.VisibleHeight = Math.Max((Ground.MapGround.LandDepth - Camera.LocalPosition.Z) / DepthOfHeight, 1);

        // Behind a screen that hides the map, its keys mean something else.
        if (AllowsUser && AllowsKeys && Camera.ActiveInHierarchy && _keyboard.Focus is null && !_keyboard.IsControlDown)
            FollowKeys(seconds);

        FollowWheel(seconds);
        Glide(seconds);
        Settle();
    }

    private void FollowKeys(float seconds)
    {
        var way = new Vector2(
            Pressed(Key.Right, Key.D) - Pressed(Key.Left, Key.A),
            Pressed(Key.Up, Key.W) - Pressed(Key.Down, Key.S));
        if (way != Vector2.Zero)
        {
            _flight = 0;
            _speed = Vector2.Lerp(_speed, Vector2.Normalize(way) * Camera.VisibleHeight * 1.1f, Math.Min(seconds * 12, 1));
        }

        var closer = Pressed(Key.Equals, Key.PageUp) - Pressed(Key.Minus, Key.PageDown);
        if (closer != 0)
            ZoomBy(MathF.Exp(-closer * seconds * 2.5f), _stage.Size / 2);
    }

    private int Pressed(Key key, Key other) => _keyboard.IsDown(key) || _keyboard.IsDown(other) ? 1 : 0;

    private void ZoomBy(float factor, Vector2 pivot)
    {
        _flight = 0;
        _speed = Vector2.Zero;
        var wanted = (_wantedHeight ?? Camera.VisibleHeight) * factor;
        _wantedHeight = Math.Clamp(wanted, NearestZoom * MapProjection.Frame.Height, MapProjection.Frame.Height);
        (_pivot, _pivotPlace) = (pivot, ToMap(pivot));
    }

    private void FollowWheel(float seconds)
    {
        if (_wantedHeight is not { } wanted)
            return;

        var height = Camera.VisibleHeight * MathF.Pow(wanted / Camera.VisibleHeight, 1 - MathF.Exp(-seconds * 16));
        if (MathF.Abs(height / wanted - 1) < 0.002f)
        {
            height = wanted;
            _wantedHeight = null;
        }

        // What lay below the pointer stays there.
        Show(Centre + _pivotPlace - ToMap(_pivot, Centre, height), height);
    }

    private void Glide(float seconds)
    {
        if (seconds == 0)
            return;

        if (_grabbed is not null)
        {
            var speed = (Centre - _before) / seconds;
            var fastest = Camera.VisibleHeight * FastestGlide;
            _speed = Vector2.Lerp(_speed, speed.Length() > fastest ? Vector2.Normalize(speed) * fastest : speed, Math.Min(seconds * 20, 1));
            return;
        }

        if (_speed == Vector2.Zero)
            return;

        Show(Centre + _speed * seconds, Camera.VisibleHeight);
        _speed *= MathF.Exp(-seconds * 5);
        if (_speed.Length() < Camera.VisibleHeight * 0.004f)
            _speed = Vector2.Zero;
    }

    private void Halt()
    {
        (_speed, _wantedHeight, _grabbed) = (Vector2.Zero, null, null);
    }

    private async Task Fly(Flight flight, float seconds, int id)
    {
        var start = _clock.RealTime;
        while (IsAlive && id == _flight)
        {
            var share = Math.Min((_clock.RealTime - start) / seconds, 1);
            var (centre, height) = flight.At(share * share * (3 - 2 * share));
            Show(centre, height);
            if (share == 1)
                break;

            await Frames.Next();
        }

        await End(id);
    }

    private async Task End(int id)
    {
        // Whoever started the flight has a chance to listen before it is over.
        await Frames.Next();
        if (id == _flight)
            _flight = 0;

        OnFlyEnd?.Invoke();
    }

    private void Show(Vector2 centre, float height)
    {
        Camera.VisibleHeight = height;
        _rest = Vector2.Zero;
        Camera.LocalPosition = new Vector3(centre, Camera.LocalPosition.Z);
    }

    /// <summary>Keeps the view on the map and in step with the pixels of the screen.</summary>
    private void Settle()
    {
        var height = Math.Clamp(Camera.VisibleHeight, NearestZoom * MapProjection.Frame.Height, MapProjection.Frame.Height);
        var centre = Limited(Centre, height);
        _before = centre;

        // While it only moves, it goes by whole pixels: then land, names and marks keep their shape and stay together.
        var pixels = _stage.Size.Y * _stage.PixelsPerUnit / height;
        var place = centre * pixels;
        var isNewHeight = height != _snappedHeight;
        if (isNewHeight)
        {
            _snappedHeight = height;
            _phase = place - new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y));
        }

        var snapped = isNewHeight ? centre : (Round(place - _phase) + _phase) / pixels;
        _rest = centre - snapped;
        _depth = Ground.MapGround.LandDepth - DepthOfHeight * height;
        Camera.VisibleHeight = height;
        Camera.LocalPosition = new Vector3(snapped, _depth);
        if (isNewHeight)
            OnZoomChanged?.Invoke(Zoom);
    }

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    private Vector2 Limited(Vector2 centre, float height)
    {
        var frame = MapProjection.Frame;
        var half = _stage.Size / _stage.Size.Y * height / 2;
        return new Vector2(
            half.X * 2 >= frame.Width ? frame.Center.X : Math.Clamp(centre.X, frame.Left + half.X, frame.Right - half.X),
            half.Y * 2 >= frame.Height ? frame.Center.Y : Math.Clamp(centre.Y, frame.Bottom + half.Y, frame.Top - half.Y));
    }

    private Vector2 ToMap(Vector2 screen, Vector2 centre, float height) => centre + (screen - _stage.Size / 2) / _stage.Size.Y * height;
}
