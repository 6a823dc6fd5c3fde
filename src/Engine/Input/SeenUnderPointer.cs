using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using SkiaSharp;

namespace Engine.Input;

/// <summary>
/// Remembers what was under the pointer a moment ago, in front of the map. Between seeing something and clicking it, a hand needs that
/// moment: a click on something that has just appeared or slipped there doesn't count.
/// </summary>
internal sealed class SeenUnderPointer(Renderer renderer, Clock clock)
{
    private const double SecondsToReact = 0.3;
    private const double SecondsBetweenLooks = 0.05;

    /// <summary>
    /// Real seconds after a click, a key or a turn of the wheel in which changes count as the player's own doing. Clicks on them count at
    /// once.
    /// </summary>
    private const double SecondsOfDeed = 0.8;

    /// <summary>Oldest first. The oldest is <see cref="SecondsToReact"/> seconds old.</summary>
    private readonly List<Sight> _sights = [];
    private readonly Stack<Sight> _free = [];
    private double _nextLook;
    private double _lastDeed = double.NegativeInfinity;

    /// <summary>Call it when the player has done something.</summary>
    public void PlayerActs() => _lastDeed = clock.RealTime;

    /// <summary>Call it after each frame.</summary>
    public void Look()
    {
        var now = clock.RealTime;
        if (now < _nextLook)
            return;

        _nextLook = now + SecondsBetweenLooks;
        var sight = _free.TryPop(out var free) ? free : new Sight();
        sight.Time = now;
        var steps = renderer.Order.Steps;
        for (var i = steps.Length - 1; i >= 0 && steps[i].IsOnScreen; i--)
        {
            var widget = steps[i].Widget;
            if (widget is { CatchesPointer: true, ActiveInHierarchy: true, IsClippedAway: false })
                sight.Places.Add((widget, widget.PixelsOfRectangle()));
        }

        _sights.Add(sight);
        while (_sights.Count > 1 && _sights[1].Time <= now - SecondsToReact)
        {
            // Cleared at once, or it would keep an ended world in memory.
            _sights[0].Places.Clear();
            _free.Push(_sights[0]);
            _sights.RemoveAt(0);
        }
    }

    /// <param name="pixels">From the window's bottom left corner.</param>
    /// <param name="touched">What lies there now.</param>
    /// <returns>False when the player can't have seen it there.</returns>
    public bool Shows(Widget? touched, Vector2 pixels)
    {
        if (clock.RealTime < _lastDeed + SecondsOfDeed || _sights.Count == 0)
            return true;

        // What was touched may have vanished since the last frame.
        var steps = renderer.Order.Steps;
        var now = touched is { Step: >= 0 } && touched.Step < steps.Length && steps[touched.Step].IsOnScreen ? touched : null;
        var (x, y) = ((int)pixels.X, (int)(renderer.WindowHeight - pixels.Y));
        foreach (var (widget, place) in _sights[0].Places)
        {
            if (!place.Contains(x, y) || !widget.Hits(widget.FromPixels(new SKPoint(x, y))) || Finder.IsCutOff(widget, new SKPoint(x, y)))
                continue;

            SceneObject before = PointerTargets.Above<IPressTarget>(widget)?.Owner ?? widget;
            if (PointerTargets.IsAtOrBelow(now, before))
                return true;

            if (!PointerTargets.IsPassedThrough(widget))
                return false;
        }

        return now is null;
    }

    private sealed class Sight
    {
        public double Time { get; set; }

        /// <summary>Front first.</summary>
        public List<(Widget Widget, SKRectI Pixels)> Places { get; } = [];
    }
}
