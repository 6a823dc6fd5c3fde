using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map;

/// <summary>Moves the map by mouse and keyboard: dragging and throwing it, zooming with the wheel. The camera follows.</summary>
public sealed partial class MapNavigation : Component, IDragTarget, IWheelTarget
{
    /// <summary>Each notch of the mouse wheel multiplies the visible height by this.</summary>
    private const float NotchZoom = 0.82f;

    /// <summary>Screens in each second that the map glides at most after it was let go, however fast the movement was.</summary>
    private const float FastestGlide = 2.5f;

    [Service] private Clock _clock;
    [Service] private Stage _stage;
    [Service] private Keyboard _keyboard;
    [Service] private Foreground _foreground;
    private Vector2? _grabbed;
    private Vector2 _speed;
    private Vector2 _before;
    private Vector2 _pivot;
    private Vector2 _pivotPlace;
    private float? _wantedHeight;

    public required MapCamera Camera { get; init; }

    /// <summary>Whether mouse and keys move the camera. Clicks are reported all the same.</summary>
    public bool IsAllowed
    {
        get;
        set
        {
            field = value;
            if (!value)
                LetGo();
        }
    } = true;

    /// <summary>Whether the keys move the camera, if <see cref="IsAllowed"/>.</summary>
    public bool AllowsKeys { get; set; } = true;

    void IDragTarget.DragStarted(Pointer pointer)
    {
        if (!IsAllowed)
            return;

        LetGo();
        _grabbed = Camera.ToMap(pointer.Position - pointer.Delta);
    }

    void IDragTarget.Dragged(Pointer pointer)
    {
        // The grabbed point stays below the pointer, without rounding errors.
        if (_grabbed is { } grabbed)
            Camera.Show(Camera.Centre + grabbed - Camera.ToMap(pointer.Position), Camera.Height);
    }

    void IDragTarget.DragEnded(Pointer pointer) => _grabbed = null;

    bool IWheelTarget.WheelTurned(Pointer pointer)
    {
        if (IsAllowed)
            ZoomBy(MathF.Pow(NotchZoom, pointer.Wheel), pointer.Position);

        return true;
    }

    protected override void WhenCreated() => Camera.OnFlyStart += LetGo;

    protected override void EachFrame()
    {
        var seconds = _clock.UnscaledDeltaTime;

        // Behind a screen that hides the map, the keys have another meaning.
        if (IsAllowed && AllowsKeys && Camera.Camera.ActiveInHierarchy && !_keyboard.IsControlDown)
            FollowKeys(seconds);

        FollowWheel(seconds);
        if (seconds > 0)
            Glide(seconds);

        _before = Camera.Centre;
    }

    protected override void WhenDestroyed() => Camera.OnFlyStart -= LetGo;

    private void LetGo() => (_speed, _wantedHeight, _grabbed) = (Vector2.Zero, null, null);

    private void FollowKeys(float seconds)
    {
        var way = new Vector2(
            Pressed(Key.Right, Key.D) - Pressed(Key.Left, Key.A),
            Pressed(Key.Up, Key.W) - Pressed(Key.Down, Key.S));
        if (way != Vector2.Zero)
        {
            _speed = Vector2.Lerp(_speed, Vector2.Normalize(way) * Camera.Height * 1.1f, Math.Min(seconds * 12, 1));
        }

        var closer = Pressed(Key.Equals, Key.PageUp) - Pressed(Key.Minus, Key.PageDown);
        if (closer != 0)
            ZoomBy(MathF.Exp(-closer * seconds * 2.5f), _stage.Size / 2);
    }

    // A pop-up has the keyboard, though the map is visible behind it.
    private int Pressed(Key key, Key other) => _foreground.Top is null && (_keyboard.IsDown(key) || _keyboard.IsDown(other)) ? 1 : 0;

    private void ZoomBy(float factor, Vector2 pivot)
    {
        _speed = Vector2.Zero;
        _wantedHeight = Camera.Limited((_wantedHeight ?? Camera.Height) * factor);
        (_pivot, _pivotPlace) = (pivot, Camera.ToMap(pivot));
    }

    private void FollowWheel(float seconds)
    {
        if (_wantedHeight is not { } wanted)
            return;

        var height = Camera.Height * MathF.Pow(wanted / Camera.Height, 1 - MathF.Exp(-seconds * 16));
        if (MathF.Abs(height / wanted - 1) < 0.002f)
        {
            height = wanted;
            _wantedHeight = null;
        }

        // What lay below the pointer stays there.
        Camera.Show(CentreAt(height), height, CentreAt(wanted), wanted);

        Vector2 CentreAt(float height) => _pivotPlace - (_pivot - _stage.Size / 2) / _stage.Size.Y * height;
    }

    private void Glide(float seconds)
    {
        if (_grabbed is not null)
        {
            var speed = (Camera.Centre - _before) / seconds;
            var fastest = Camera.Height * FastestGlide;
            _speed = Vector2.Lerp(_speed, speed.Length() > fastest ? Vector2.Normalize(speed) * fastest : speed, Math.Min(seconds * 20, 1));
            return;
        }

        if (_speed == Vector2.Zero)
            return;

        Camera.Show(Camera.Centre + _speed * seconds, Camera.Height);
        _speed *= MathF.Exp(-seconds * 5);
        if (_speed.Length() < Camera.Height * 0.004f)
            _speed = Vector2.Zero;
    }
}
