using System.Numerics;
using Client.Map.Marks;
using Engine.Display;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Geography;

namespace Client.Map.Finds;

/// <summary>
/// A UFO that flies in, hovers where the map is free, and falls when it is clicked. Then it darts off, and leaves its luggage. It runs in
/// real time, also in a pause.
/// </summary>
public sealed partial class UfoObject : Component
{
    /// <summary>Real seconds, and the angle in degrees.</summary>
    private const double MoveDuration = 1.2;
    private const double TiltDuration = 0.5;
    private const float TiltAngle = 25;
    private const double FallDuration = 0.5;
    private const double BurstDuration = 0.9;

    /// <summary>Seconds from the crash until it rises out of the smoke, and until it is gone.</summary>
    private const double EscapeDelay = 0.4;
    private const double EscapeDuration = 1;

    /// <summary>Units of the map.</summary>
    private const float FallHeight = 2.5f;

    /// <summary>Units of the screen, and seconds for there and back.</summary>
    private static readonly (float Height, float Seconds) FlightSway = (7, 0.3f);
    private static readonly (float Height, float Seconds) IdleSway = (14, 1);

    /// <summary>Real seconds in which it can't be hit: the click was meant for the map.</summary>
    private const double TimeToSee = 0.3;

    /// <summary>Units of the screen. Smaller steps can't be seen, and each one draws the map below it again.</summary>
    private const float SmallestStep = 1.5f;

    /// <summary>Units of the screen around it in which a click still hits it, since it moves.</summary>
    private const float Around = 26;

    /// <summary>Units of the screen from the place that it visits within which it looks for a free one.</summary>
    private const float Reach = 300;

    /// <summary>How many units of the screen it rather stands farther away than to hide a whole country.</summary>
    private const float PriceOfCountry = 1000;

    /// <summary>It only flies on to a place that is so many units of the screen better.</summary>
    private const float WorthFlying = 50;

    /// <summary>Without a box, also under the pointer.</summary>
    private static readonly ControlLook Look = new() { Normal = BoxStyles.None, Height = 0 };

    private readonly UfoPicture _picture = new();
    private readonly Button _body;
    [Service] private Clock _clock;
    [Service] private GameMap _map;
    [Service] private Stage _stage;
    private Vector2 _visited;
    private Vector2 _start;
    private Vector2 _target;

    /// <summary>What was seen of the map when it last looked around, and when it chose its place.</summary>
    private (Vector2 Centre, float Height) _seen;
    private float _chosenAt;
    private double _began;
    private double? _crashed;

    /// <summary>Seconds that it has stood still.</summary>
    private double _held;

    public UfoObject()
    {
        _body = new Button { Name = "Ufo", Look = Look, Pivot = new Vector2(0.5f), Padding = Around, Children = [_picture] };
        _body.OnClick += OnTap;
        Mark = new UfoMark { Content = _body, AtDepth = MapDepth.Visitors, TakesRoom = false, Zooms = (0, 0.5f) };
        Mark.Hide();
    }

    public event Action? OnShotDown;

    public MapMark Mark { get; }

    private float PointsPerUnit => _stage.Size.Y / _map.Camera.Height;

    private Vector2 SizeOnMap => _body.Measure(new Vector2(float.PositiveInfinity)) * Mark.ScaleAt(PointsPerUnit) / PointsPerUnit;

    private bool IsUnderPointer => _body.State is ControlState.Hovered or ControlState.Pressed;

    /// <summary>Flies to a place of the map, or beside what is seen there, and stays.</summary>
    public void Fly(Vector2 start, Vector2 target)
    {
        (_visited, _target, _crashed) = (target, target, null);
        Burst(0, 0);
        Mark.Place = start;
        SetOff(FindPlace());
        Mark.Show();
    }

    public void Hide() => Mark.Hide();

    /// <summary>While it falls, it still takes clicks: the second one of a double click isn't meant for the land below.</summary>
    public void OnTap() => _crashed ??= _clock.RealTime;

    /// <summary>Once the map stands still, flies on from where it hides a name or a sign.</summary>
    public void LookAround()
    {
        var (now, before) = ((_map.Camera.Centre, _map.Camera.Height), _seen);
        _seen = now;

        // It waits for a hand that is about to hit it.
        if (now != before || !Mark.IsWanted || _crashed is not null || IsUnderPointer)
            return;

        var isFree = now.Height == _chosenAt && IsFree(_map.Room.FindFree(), MapRect.At(_target, SizeOnMap));
        if (!isFree && FindPlace() is var place && place != _target)
            SetOff(place);
    }

    protected override void EachFrame()
    {
        if (!Mark.IsWanted)
            return;

        if (_crashed is { } crashed)
        {
            Fall(_clock.RealTime - crashed);
            return;
        }

        var time = _clock.RealTime - _began;
        var share = Ease.OutQuad.At((float)Math.Min(time / MoveDuration, 1));
        Stand(Vector2.Lerp(_start, _target, share));

        // It waits under the pointer, so that it can be hit.
        if (IsUnderPointer)
            _held += _clock.UnscaledDeltaTime;

        _body.CatchesPointer = time > MoveDuration + TimeToSee;
        var sway = SwayAt(time - _held);
        if (MathF.Abs(sway - _body.Offset.Y) >= SmallestStep)
            _body.Offset = new Vector2(0, sway);

        _body.LocalRotation = TiltAt(time);
    }

    private static float SwayAt(double time)
    {
        var (height, seconds) = time < MoveDuration ? FlightSway : IdleSway;
        return -height * MathF.Cos((float)(time % seconds) / seconds * MathF.Tau) / 2;
    }

    /// <summary>It leans forward on its way, and is upright when it arrives.</summary>
    private float TiltAt(double time)
    {
        var way = _target.X - _start.X;
        var share = time < MoveDuration ? time / TiltDuration : 1 - (time - MoveDuration) / TiltDuration;
        return -MathF.Sign(way) * TiltAngle * Ease.OutQuad.At((float)Math.Clamp(share, 0, 1));
    }

    private void Fall(double seconds)
    {
        var share = (float)Math.Min(seconds / FallDuration, 1);
        _body.LocalRotation = share < 1 ? 200 * share : 0;
        Stand(_target - new Vector2(0, FallHeight * share * share));
        if (share < 1)
            return;

        var isDown = _picture.Burst > 0;
        var down = seconds - FallDuration;
        Burst((float)Math.Clamp(down / BurstDuration, 0.01, 1), (float)Math.Clamp((down - EscapeDelay) / EscapeDuration, 0, 1));
        if (!isDown)
            OnShotDown?.Invoke();
    }

    private void Burst(float share, float escape) => (_picture.Burst, _picture.Escape) = (share, escape);

    private void Stand(Vector2 place)
    {
        if (Vector2.Distance(place, Mark.Place) * PointsPerUnit >= SmallestStep)
            Mark.Place = place;
    }

    private void SetOff(Vector2 place) => (_start, _target, _began, _held) = (Mark.Place, place, _clock.RealTime, 0);

    /// <returns>A free place in view near the one that it visits, over water or large countries. Without any, it stays.</returns>
    private Vector2 FindPlace()
    {
        const int columns = 25;
        const int rows = 25;
        var (room, size) = (_map.Room.FindFree(), SizeOnMap);
        var view = room.View;
        _chosenAt = _map.Camera.Height;
        if (!view.Contains(_visited) && !view.Contains(_target))
            return _target;

        var (best, least) = (_target, float.PositiveInfinity);
        LookAt(_target, WorthFlying);
        var middle = Vector2.Clamp(_visited, new Vector2(view.Left, view.Bottom), new Vector2(view.Right, view.Top));
        var around = MapRect.At(middle, new Vector2(2 * Reach / PointsPerUnit));
        for (var i = 0; i < columns * rows; i++)
            LookAt(around.PlaceAt(i, columns, rows), 0);

        return best;

        void LookAt(Vector2 place, float advantage)
        {
            var way = Vector2.Distance(place, _visited) * PointsPerUnit - advantage;
            var area = MapRect.At(place, size);
            if (way < least && IsFree(room, area) && way + PriceOfCountry * HiddenBy(area) is var price && price < least)
                (best, least) = (place, price);
        }
    }

    private bool IsFree(FreeRoom room, MapRect area) =>
        room.Has(area) && !area.Grown(PointingMark.Reach / PointsPerUnit).Contains(_visited);

    /// <returns>The shares of all countries that it would hide there, added up.</returns>
    private float HiddenBy(MapRect area)
    {
        const int columns = 5;
        const int rows = 3;
        var hidden = 0f;
        foreach (var country in _map.World.CountriesBelow(area, columns, rows))
            if (country is not null)
                hidden += area.Width * area.Height / (columns * rows) / country.MainRegion.Area;

        return hidden;
    }

    /// <summary>From afar it is smaller, or it would cover whole countries.</summary>
    private sealed class UfoMark : MapMark
    {
        /// <summary>Its size from near is enough for so many units of the screen for each unit of the map.</summary>
        private const float Near = 60;
        private const float Smallest = 0.45f;
        private const float Largest = 0.65f;

        protected internal override float ScaleAt(float unit) => Math.Clamp(unit / Near, Smallest, Largest);
    }
}
