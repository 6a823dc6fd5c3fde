using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Geography;

namespace Client.Map;

/// <summary>
/// The camera over the map. The player moves it, and the game flies it to events. Other components may move it as well; its limits hold for
/// all.
/// </summary>
public sealed partial class MapCamera : Component
{
    /// <summary>The visible height at the nearest zoom, as a share of the map's.</summary>
    public const float NearestZoom = 0.046f;

    /// <summary>Seconds of a flight to a country.</summary>
    public const float CountryFlight = 2;

    /// <summary>Distance of the camera from the land for each unit of the map that it shows in height.</summary>
    private const float DepthOfHeight = 1.3f;

    /// <summary>Visible height or width when a country is framed, as a multiple of the country's.</summary>
    private const float FramingRoom = 1.35f;

    /// <summary>The nearest zoom for flights to a country, a little farther than the nearest of all.</summary>
    public const float NearestToCountry = NearestZoom * 1.2f;

    [Service] private Clock _clock;
    [Service] private Stage _stage;
    private Vector2 _rest;
    private (Vector2 Centre, float Height, Vector2 Screen) _told;
    private float _snappedHeight;
    private Vector2 _phase;
    private float _depth;
    private int _flights;

    /// <summary>The number of the flight that is going on, or 0.</summary>
    private int _flight;

    /// <summary>The view has changed. Everything that is placed over the map has to follow.</summary>
    public event Action? OnMoved;

    /// <summary>The zoom is new; icons, names and lines follow it.</summary>
    public event Action<float>? OnZoomChanged;

    public event Action? OnFlyStart;

    /// <summary>Follows every flight, also one without any distance, or one that another flight or the player has stopped.</summary>
    public event Action? OnFlyEnd;

    public required Camera Camera { get; init; }

    /// <summary>The visible height as a share of the map's height.</summary>
    public float Zoom => Height / MapProjection.Frame.Height;

    /// <summary>The zoom that shows the whole world, with more sea around it in wider or higher windows.</summary>
    public float FarthestZoom =>
        _stage.Size is { X: > 0 } screen ? Math.Max(1, MapProjection.Frame.Width / MapProjection.Frame.Height * screen.Y / screen.X) : 1;

    /// <summary>Off for pictures that may show more than the map: there, the sea continues.</summary>
    public bool StaysOnMap { get; set; } = true;

    /// <summary>The visible height in units of the map.</summary>
    public float Height => Camera.VisibleHeight;

    /// <summary>How much of the map lies under a unit of the screen.</summary>
    public float UnitsPerPoint => _stage.Size.Y > 0 ? Height / _stage.Size.Y : 0;

    public Vector2 Centre => new Vector2(Camera.LocalPosition.X, Camera.LocalPosition.Y) + _rest;

    public bool IsFlying => _flight != 0;

    /// <summary>The end of a running zoom, if it is known.</summary>
    public (Vector2 Centre, float Height)? Goal { get; private set; }

    /// <summary>The zoom that frames the main part of a country.</summary>
    public float ZoomExtentsOf(MapCountry country) => ZoomExtentsOf(country.MainRegion.Bounds);

    /// <inheritdoc cref="ZoomExtentsOf(MapCountry)"/>
    public float ZoomExtentsOf(MapRect bounds)
    {
        var screen = _stage.Size;
        return FramingRoom * Math.Max(bounds.Height, bounds.Width * screen.Y / screen.X) / MapProjection.Frame.Height;
    }

    /// <summary>Shows another part of the map at once, and ends a running flight.</summary>
    public void Show(Vector2 centre, float height)
    {
        _flight = 0;
        Place(centre, height);
    }

    /// <summary>Shows a part of the map on the way to another one.</summary>
    public void Show(Vector2 centre, float height, Vector2 lastCentre, float lastHeight)
    {
        Show(centre, height);
        Goal = (Limited(lastCentre, lastHeight), lastHeight);
    }

    /// <summary>Flies to a point in real time, so also in a pause.</summary>
    /// <param name="seconds">0 jumps within the call.</param>
    public Task FlyTo(Vector2 point, float seconds, float zoom)
    {
        OnFlyStart?.Invoke();
        var height = Limited(zoom * MapProjection.Frame.Height);
        var end = Limited(point, height);
        var id = _flight = ++_flights;
        if (seconds > 0)
            return Fly(new Flight(Centre, Limited(Height), end, height), seconds, id);

        Place(end, height);
        return End(id);
    }

    /// <inheritdoc cref="FlyTo(Vector2, float, float)"/>
    public Task FlyTo(MapCountry country, float seconds, float zoom) => FlyTo(country.MainRegion.Bounds.Center, seconds, zoom);

    /// <summary>Flies to a country as close as its size allows.</summary>
    public Task FlyTo(MapCountry country) => FlyTo(country, CountryFlight, Math.Max(ZoomExtentsOf(country), NearestToCountry));

    /// <summary>The point of the map at a point of the screen.</summary>
    public Vector2 ToMap(Vector2 screen) => Centre + (screen - _stage.Size / 2) / _stage.Size.Y * Height;

    /// <summary>Where on the screen a point of the map is drawn.</summary>
    public Vector2 ToScreen(Vector2 point) => (point - Centre + _rest) / Height * _stage.Size.Y + _stage.Size / 2;

    /// <summary>The nearest height to this one that the camera can show.</summary>
    public float Limited(float height) =>
        StaysOnMap ? Math.Clamp(height, NearestZoom * MapProjection.Frame.Height, FarthestZoom * MapProjection.Frame.Height) : height;

    // In the late step, after everything that moves the camera.
    protected override void EachFrameLate()
    {
        // The size of the screen isn't known before the first picture.
        if (_stage.PixelsPerUnit == 0)
            return;

        if (Camera.LocalPosition.Z != _depth && _depth != 0)
            Camera.VisibleHeight = Math.Max((Ground.MapGround.LandDepth - Camera.LocalPosition.Z) / DepthOfHeight, 1);

        Settle();
    }

    private async Task Fly(Flight flight, float seconds, int id)
    {
        var start = _clock.RealTime;
        while (IsAlive && id == _flight)
        {
            var share = Math.Min((_clock.RealTime - start) / seconds, 1);
            var (centre, height) = flight.At(share * share * (3 - 2 * share));
            Place(centre, height);
            if (share == 1)
                break;

            Goal = flight.At(1);
            await Frames.Next();
        }

        await End(id);
    }

    private async Task End(int id)
    {
        // The caller must be able to listen before the event comes.
        await Frames.Next();
        if (id == _flight)
            _flight = 0;

        OnFlyEnd?.Invoke();
    }

    private void Place(Vector2 centre, float height)
    {
        Goal = null;
        Camera.VisibleHeight = height;
        _rest = Vector2.Zero;
        Camera.LocalPosition = new Vector3(centre, Camera.LocalPosition.Z);
    }

    /// <summary>Keeps the view on the map, and aligned with the pixels of the screen.</summary>
    private void Settle()
    {
        var height = Limited(Height);
        var centre = Limited(Centre, height);

        // Without a zoom, it moves by whole pixels: so land, names and marks don't shake against each other.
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

        if (_told == (snapped, height, _stage.Size))
            return;

        _told = (snapped, height, _stage.Size);
        OnMoved?.Invoke();
    }

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    private Vector2 Limited(Vector2 centre, float height)
    {
        if (!StaysOnMap)
            return centre;

        var frame = MapProjection.Frame;
        var half = _stage.Size / _stage.Size.Y * height / 2;
        return new Vector2(
            half.X * 2 >= frame.Width ? frame.Center.X : Math.Clamp(centre.X, frame.Left + half.X, frame.Right - half.X),
            half.Y * 2 >= frame.Height ? frame.Center.Y : Math.Clamp(centre.Y, frame.Bottom + half.Y, frame.Top - half.Y));
    }
}
