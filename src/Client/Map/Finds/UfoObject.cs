using System.Numerics;
using Engine.Display;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map.Finds;

/// <summary>
/// A UFO that flies in, hovers, and falls when it is clicked. Then it darts off, and leaves its luggage. It runs in real time, also in a
/// pause.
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

    /// <summary>Units of the map, and seconds for there and back.</summary>
    private static readonly (float Height, float Seconds) FlightSway = (0.2f, 0.3f);
    private static readonly (float Height, float Seconds) IdleSway = (0.5f, 1);

    /// <summary>Real seconds in which it can't be hit: the click was meant for the map.</summary>
    private const double TimeToSee = 0.3;

    /// <summary>Units of the screen. Smaller steps can't be seen, and each one draws the map below it again.</summary>
    private const float SmallestStep = 1.5f;

    /// <summary>Units of the screen around it in which a click still hits it, since it moves.</summary>
    private const float Around = 8;

    /// <summary>Without a box, also under the pointer.</summary>
    private static readonly ControlLook Look = new() { Normal = BoxStyles.None, Height = 0 };

    /// <summary>As it is seen, and where names leave it little room.</summary>
    private readonly UfoPicture[] _pictures = [new(), new() { Width = 56, Height = 35 }];
    private readonly Button[] _bodies;
    [Service] private Clock _clock;
    [Service] private GameMap _map;
    [Service] private Stage _stage;
    private Vector2 _start;
    private Vector2 _target;
    private double _began;
    private double? _crashed;

    /// <summary>Seconds that it has stood still.</summary>
    private double _held;

    public UfoObject()
    {
        _bodies = [.. _pictures.Select(Compose)];
        Mark = new MapMark
        {
            Content = _bodies[0],
            Small = _bodies[1],
            AtDepth = MapDepth.Visitors,
            Rank = MapRank.Home,
            OtherPivots = [new(0.5f, -0.2f), new(-0.2f, 0.5f), new(1.2f, 0.5f), new(0.5f, 1.2f)],
            Zooms = (0, 0.5f),
        };
        Mark.Hide();

        Button Compose(UfoPicture picture)
        {
            var body = new Button { Name = "Ufo", Look = Look, Pivot = new Vector2(0.5f), Padding = Around, Children = [picture] };
            body.OnClick += OnTap;
            return body;
        }
    }

    public event Action? OnShotDown;

    public MapMark Mark { get; }

    private float PointsPerUnit => _stage.Size.Y / _map.Camera.Height;

    /// <summary>Flies from one place of the map to another, and stays there.</summary>
    public void Fly(Vector2 start, Vector2 target)
    {
        (_start, _target, _began, _crashed, _held) = (start, target, _clock.RealTime, null, 0);
        Burst(0, 0);
        Mark.TakesRoom = false;
        Mark.Place = start;
        Mark.Show();
    }

    public void Hide() => Mark.Hide();

    public void OnTap()
    {
        _crashed ??= _clock.RealTime;
        Mark.TakesRoom = false;
        foreach (var body in _bodies)
            body.CatchesPointer = false;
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
        if (Array.Exists(_bodies, static body => body.State is ControlState.Hovered or ControlState.Pressed))
            _held += _clock.UnscaledDeltaTime;

        // It only sways in its place: names needn't find new room each time.
        var sway = SwayAt(time - _held) * PointsPerUnit;
        foreach (var body in _bodies)
        {
            body.CatchesPointer = time > MoveDuration + TimeToSee;
            if (MathF.Abs(sway - body.Offset.Y) >= SmallestStep)
                body.Offset = new Vector2(0, sway);
        }

        Turn(TiltAt(time), alpha: 1);
        Mark.TakesRoom = time > MoveDuration;
    }

    private static float SwayAt(double time)
    {
        var (height, seconds) = time < MoveDuration ? FlightSway : IdleSway;
        return height * (1 - MathF.Cos((float)(time % seconds) / seconds * MathF.Tau)) / 2;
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
        Turn(share < 1 ? 200 * share : 0, alpha: 1);
        Stand(_target - new Vector2(0, FallHeight * share * share));
        if (share < 1)
            return;

        var isDown = _pictures[0].Burst > 0;
        var down = seconds - FallDuration;
        Burst((float)Math.Clamp(down / BurstDuration, 0.01, 1), (float)Math.Clamp((down - EscapeDelay) / EscapeDuration, 0, 1));
        if (!isDown)
            OnShotDown?.Invoke();
    }

    private void Burst(float share, float escape)
    {
        foreach (var picture in _pictures)
            (picture.Burst, picture.Escape) = (share, escape);
    }

    private void Turn(float angle, float alpha)
    {
        foreach (var body in _bodies)
            (body.LocalRotation, body.Alpha) = (angle, alpha);
    }

    private void Stand(Vector2 place)
    {
        if (Vector2.Distance(place, Mark.Place) * PointsPerUnit >= SmallestStep)
            Mark.Place = place;
    }
}
