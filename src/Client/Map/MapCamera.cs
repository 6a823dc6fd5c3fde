using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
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

    /// <summary>Visible height or width between the panels, as a multiple of the land to which the camera flies.</summary>
    private const float RoomBetweenPanels = 1.1f;

    /// <summary>Units of the map between a country and the islands that are framed with it, or between two of them.</summary>
    private const float WidestStrait = 2;

    /// <summary>Islands that are smaller than this part of the main region don't widen the view.</summary>
    private const float SmallestIsland = 0.01f;

    /// <summary>How far the edge of the map comes from the panels towards the middle between them, at the nearest zoom.</summary>
    private const float MostSeaBeyond = 0.6f;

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

    /// <summary>The zoom that shows the whole world between the panels, with more sea around it in wider or higher windows.</summary>
    public float FarthestZoom => _stage.Size.X > 0 ? HeightAround(MapProjection.Frame) / MapProjection.Frame.Height : 1;

    /// <summary>What panels cover at the edges of the screen. Countries and the whole world are shown between them.</summary>
    public Edges Panels { get; set; }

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

    /// <summary>The way from the middle of the screen to the middle between the panels.</summary>
    private Vector2 FreeMiddle => new Vector2(Panels.Left - Panels.Right, Panels.Bottom - Panels.Top) / 2;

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

    /// <summary>Flies to a country and the islands near it, as close as they fit between the panels.</summary>
    public Task FlyTo(MapCountry country)
    {
        var land = WithNearIslands(country);
        var height = Limited(Math.Max(HeightAround(land) * RoomBetweenPanels, NearestToCountry * MapProjection.Frame.Height));
        return FlyTo(land.Center - FreeMiddle / _stage.Size.Y * height, CountryFlight, height / MapProjection.Frame.Height);
    }

    /// <param name="low">The corners of what has to be seen.</param>
    /// <param name="below">How far it may reach to the left of the middle and below it, and to the right and above.</param>
    /// <returns>The middle of such a view, as near as possible to the wanted one.</returns>
    public static Vector2 MiddleAround(Vector2 low, Vector2 high, Vector2 wanted, Vector2 below, Vector2 above)
    {
        var (first, last) = (high - above, low + below);
        return new Vector2(Between(first.X, wanted.X, last.X), Between(first.Y, wanted.Y, last.Y));

        static float Between(float first, float wanted, float last) =>
            first > last ? (first + last) / 2 : Math.Clamp(wanted, first, last);
    }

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

    /// <summary>All of Japan, for example, instead of its largest island.</summary>
    public static MapRect WithNearIslands(MapCountry country)
    {
        var (land, before) = (country.MainRegion.Bounds, MapRect.Empty);

        // One island may lead to the next.
        while (land != before)
        {
            before = land;
            var near = MapRect.At(land.Center, new Vector2(land.Width, land.Height) + new Vector2(2 * WidestStrait));
            foreach (var region in country.Regions)
                if (region.Area >= country.MainRegion.Area * SmallestIsland && region.Bounds.Overlaps(near))
                    land = land.Union(region.Bounds);
        }

        return land;
    }

    /// <summary>The visible height at which a part of the map just fits between the panels.</summary>
    private float HeightAround(in MapRect part)
    {
        var free = _stage.Size - Panels.Total;
        return Math.Max(part.Width / free.X, part.Height / free.Y) * _stage.Size.Y;
    }

    /// <summary>
    /// The whole world stays in the middle between the panels. The nearer the camera is, the farther the edge of the map may come towards
    /// that middle, so that the countries there can be seen as well as all others.
    /// </summary>
    private Vector2 Limited(Vector2 centre, float height)
    {
        if (!StaysOnMap)
            return centre;

        var frame = MapProjection.Frame;
        var unitsPerPoint = height / _stage.Size.Y;
        var world = new Vector2(frame.Width, frame.Height) / 2;
        var seen = Vector2.Min((_stage.Size - Panels.Total) / 2 * unitsPerPoint, world);
        var nearness = Vector2.One - seen / world;
        var reach = world - seen * (Vector2.One - nearness * nearness * nearness * MostSeaBeyond);
        var middle = frame.Center - FreeMiddle * unitsPerPoint;
        return Vector2.Clamp(centre, middle - reach, middle + reach);
    }
}
