using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using SkiaSharp;

namespace Engine.Screens;

/// <summary>
/// Puts its object in front of everything else as long as it is active: it gets the keys, blocks clicks on things behind it, and fades the
/// old picture away. Screens and pop-ups of the game have one already.
/// </summary>
public sealed partial class InFront : Component, IKeyTarget
{
    private const float Rise = 14;

    [Service] private Foreground _foreground;
    [Service] private Tweens _tweens;
    private Tween _tween;
    private float _below;

    /// <summary>What comes up a little from below when it opens; null stands still.</summary>
    public Widget? Moved { get; set; }

    /// <summary>Handles Escape before anything behind it. Without it the game decides what Escape closes.</summary>
    public Action? OnEscape { get; set; }

    /// <summary>All other keys go to the game: the controls of the object use those they need.</summary>
    public bool KeyPressed(Key key, Keyboard keyboard)
    {
        if (key != Key.Escape || OnEscape is not { } escape)
            return false;

        escape();
        return true;
    }

    public void TextTyped(string text)
    {
    }

    public void FocusChanged(bool hasFocus)
    {
    }

    protected override void WhenEnabled()
    {
        _foreground.Come(this);
        if (Moved is null)
            return;

        Sink(Rise);
        _tween = _tweens.To(this, static front => front._below, static (front, below) => front.Sink(below), 0f, Theme.Slide).InRealTime();
    }

    protected override void WhenDisabled()
    {
        _tween.Kill();
        Sink(0);
        _foreground.Go(this);
    }

    private void Sink(float below)
    {
        if (Moved is { IsAlive: true } moved && below != _below)
            moved.Offset += new Vector2(0, _below - below);

        _below = below;
    }
}

/// <summary>Knows what stands in front, the last on top, and what had the keyboard before it.</summary>
public sealed partial class Foreground : ITickable
{
    /// <summary>Rows of a list that are built in one frame. Visible ones are there before the old picture is gone.</summary>
    private const int RowsInFrame = 8;

    private readonly List<Place> _places = [];
    [Service] private Keyboard _keyboard;
    [Service] private Stage _stage;
    [Service] private IWidgetSounds _sounds;
    private Crossfade? _fade;
    private int _heard;
    private int _rowsBuilt;

    /// <summary>The front-most object, or null when only the world and its frame are visible.</summary>
    public SceneObject? Top => _places.Count > 0 ? _places[^1].Shown.Owner : null;

    /// <summary>Whether the object is still in front of the world, be it below others.</summary>
    public bool Holds(SceneObject shown) => _places.Exists(place => place.Shown.Owner == shown);

    /// <summary>Whether the old picture still covers everything that opens now.</summary>
    public bool IsHiding => _fade is { IsAlive: true, HasStood: false };

    /// <summary>
    /// Asks for another frame behind the old picture, for content that takes long: the first frame builds a sheet, the second one fills it,
    /// the third one paints it, and none of them is late.
    /// </summary>
    /// <param name="steps">The number of facts to read. A few fit into the first frame.</param>
    public bool TryHideLonger(int steps) => IsHiding && _fade!.TryStandLonger(steps);

    /// <summary>
    /// Whether this frame has time for a new row of a list. The rows below the visible ones are built over several frames, so that a sheet
    /// opens quickly.
    /// </summary>
    public bool TryBuildRow() => _rowsBuilt++ < RowsInFrame;

    /// <summary>Plays the sounds of opening and closing. Where one screen replaced another, the sound of the click is enough.</summary>
    public void Tick()
    {
        _rowsBuilt = 0;
        if (_heard == _places.Count)
            return;

        _sounds.Play(_heard < _places.Count ? WidgetSound.Open : WidgetSound.Close);
        _heard = _places.Count;
    }

    internal void Come(InFront shown)
    {
        // Objects that are there from the beginning of a scene have no sound, neither then nor at its end.
        if (shown.Owner.Scene is not { IsLoaded: true, View.Area: not null })
            _heard++;

        Fade(shown);
        _places.Add(new Place(shown, _keyboard.Focus, _keyboard.Focus is Control { HasKeys: true }));
        _keyboard.Focus = shown.Owner;
    }

    internal void Go(InFront shown)
    {
        var index = _places.FindIndex(place => place.Shown == shown);
        if (index < 0)
            return;

        // Still active, it ends with its whole scene, without a sound or a fade.
        if (shown.Owner.Active)
            _heard--;
        else
            Fade(shown);

        var (_, before, wasWalkedTo) = _places[index];
        _places.RemoveAt(index);
        if (index < _places.Count)
        {
            _places[index] = _places[index] with { KeysBefore = before, WasWalkedTo = wasWalkedTo };
            return;
        }

        _keyboard.Focus = before is { ActiveInHierarchy: true } ? before : Top;
        if (wasWalkedTo && _keyboard.Focus is Control control)
            control.HasKeys = true;
    }

    private void Fade(InFront shown) => _fade = Crossfade.Begin(shown.Owner.Scene!, _stage) ?? _fade;

    /// <param name="WasWalkedTo">Whether the player had reached it by keys, so that Enter has pressed it.</param>
    private readonly record struct Place(InFront Shown, SceneObject? KeysBefore, bool WasWalkedTo);
}

/// <summary>Fades the last picture away over the new one.</summary>
internal sealed class Crossfade : Widget
{
    /// <summary>The canvas lies above all canvases of the game.</summary>
    private const int AboveAll = 10_000;

    /// <summary>Facts that can be read in the same frame that builds a screen.</summary>
    private const int MostAtOnce = 30;

    private readonly Stage _stage;
    private readonly SKImage _before;
    private readonly SKPaint _paint = new();
    private float _left = 1;
    private int _filled;
    private bool _standsLonger;

    private Crossfade(Stage stage, SKImage before) => (_stage, _before) = (stage, before);

    /// <summary>
    /// In the frame that builds a screen, the old picture still covers it. So the screen is first painted in the next frame, and neither of
    /// them takes too long.
    /// </summary>
    public override bool IsOpaque => _left == 1 && FitsWindow;

    /// <summary>Whether it has hidden a first frame.</summary>
    public bool HasStood { get; private set; }

    private bool FitsWindow => _before.Width == _stage.Surface.Size.Width && _before.Height == _stage.Surface.Size.Height;

    /// <returns>Null where nothing has to fade, or where a running one is enough.</returns>
    public static Crossfade? Begin(Scene scene, Stage stage)
    {
        // Before its first picture there is nothing to fade, and one picture serves all that comes and goes in a frame.
        if (scene.View.Area is null || !scene.IsLoaded || scene.Roots.Any(static root => root is Canvas { Order: AboveAll, HasSize: false })
            || stage.Surface.Keep() is not { } before)
            return null;

        var fade = new Crossfade(stage, before);
        var canvas = scene.Add(new Canvas { Order = AboveAll, Children = [fade] });
        canvas.AtEnd(fade.Release);
        scene.Container.Find<Tweens>()?
            .To(
                fade,
                static fade => fade._left,
                static (fade, left) => fade.Show(left),
                0f,
                Theme.Slide).InRealTime().OnKill(canvas.Destroy);
        return fade;
    }

    /// <inheritdoc cref="Foreground.TryHideLonger"/>
    public bool TryStandLonger(int steps)
    {
        _filled += steps;
        return _standsLonger |= _filled > MostAtOnce;
    }

    protected internal override void Paint(Painter painter)
    {
        HasStood = true;

        // The window may have another size by now. And as long as nothing has been drawn since, it shows just this already.
        if (!FitsWindow || (_left == 1 && painter.ShowsKept))
            return;

        var screen = _stage.Surface.Size;
        var pixels = new SKSize(Size.X * painter.PixelsPerUnit, Size.Y * painter.PixelsPerUnit);
        var seen = SKRect.Create((screen.Width - pixels.Width) / 2, (screen.Height - pixels.Height) / 2, pixels.Width, pixels.Height);
        _paint.Color = SKColors.White.WithAlpha((byte)(_left * byte.MaxValue));
        painter.Canvas.DrawImage(_before, seen, PaintBounds, _paint);
    }

    private void Show(float left)
    {
        if (!HasStood || _standsLonger)
        {
            _standsLonger &= !HasStood;
            return;
        }

        _left = left;
        Redraw();
    }

    private void Release()
    {
        _before.Dispose();
        _paint.Dispose();
    }
}
