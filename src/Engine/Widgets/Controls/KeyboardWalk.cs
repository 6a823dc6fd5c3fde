using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets;

/// <summary>Moves the focus by keyboard: Tab to the next control, the arrows to the one beside it.</summary>
public sealed partial class KeyboardWalk : ITickable
{
    [Service] private Keyboard _keyboard;
    [Service] private Scenes _scenes;
    [Service] private Stage _stage;

    public void Tick()
    {
        if (_keyboard.WentDown(Key.Tab))
            Step(_keyboard.IsShiftDown ? -1 : 1);
        else if (_keyboard.Focus is Control { HasKeys: true } here && Way() is var way && way != Vector2.Zero)
        {
            Turn(here, way);
            _keyboard.TakePressed();
        }
    }

    private Vector2 Way() =>
        _keyboard.WentDown(Key.Left) ? -Vector2.UnitX
        : _keyboard.WentDown(Key.Right) ? Vector2.UnitX
        : _keyboard.WentDown(Key.Up) ? Vector2.UnitY
        : _keyboard.WentDown(Key.Down) ? -Vector2.UnitY
        : Vector2.Zero;

    private void Step(int way)
    {
        var all = FindControls();
        if (all.Count == 0)
            return;

        var here = all.FindIndex(control => control == _keyboard.Focus);
        GoTo(all[here < 0 ? (way > 0 ? 0 : all.Count - 1) : (here + way + all.Count) % all.Count]);
    }

    private void Turn(Control here, Vector2 way)
    {
        var from = here.ScreenMiddle();
        Control? nearest = null;
        var least = float.MaxValue;
        foreach (var control in FindControls())
        {
            var distance = control.ScreenMiddle() - from;
            var ahead = Vector2.Dot(distance, way);
            if (control == here || ahead <= 1)
                continue;

            // Sideways distance counts more, so that the focus follows rows and columns.
            var aside = (distance - way * ahead).Length();
            if (ahead + aside * 3 < least)
                (nearest, least) = (control, ahead + aside * 3);
        }

        if (nearest != null)
            GoTo(nearest);
    }

    private void GoTo(Control control)
    {
        _keyboard.Focus = control;
        control.HasKeys = true;
        control.Parent?.GetInParents<ScrollArea>()?.Show(control);
    }

    private List<Control> FindControls()
    {
        var found = new List<Control>();
        foreach (var scene in _scenes.Open)
            foreach (var root in scene.Roots)
                if (root.Active)
                    found.AddRange(root.AllBelow<Control>());

        // What a pop-up covers is out of reach for the keys too.
        found.RemoveAll(control => !control.CatchesPointer || !control.IsInteractable || !IsInReach(control));
        return found;
    }

    /// <summary>A list brings what it hides into sight, as long as it can be seen itself.</summary>
    private bool IsInReach(Widget widget) =>
        _stage.CanTouch(widget, widget.ScreenMiddle()) || (widget.Parent?.GetInParents<ScrollArea>() is { } list && IsInReach(list));
}
