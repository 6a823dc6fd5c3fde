using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Input;

/// <summary>Knows what the player sees at a point of the window.</summary>
internal sealed class Finder(Renderer renderer)
{
    private readonly List<Widget> _found = [];
    private Vector2 _pixels = new(float.NaN);
    private long _picture = -1;

    public IReadOnlyList<Widget> Found => _found;

    public Widget? Front { get; private set; }

    /// <returns>False when neither the pointer nor the picture has changed since the last look.</returns>
    public bool Find(Vector2 pixels)
    {
        if (pixels == _pixels && renderer.Pictures == _picture)
            return false;

        (_pixels, _picture) = (pixels, renderer.Pictures);
        _found.Clear();
        Front = null;
        var point = new SKPoint(pixels.X, renderer.WindowHeight - pixels.Y);
        if (!renderer.Area.Pixels.Contains((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y)))
            return true;

        var steps = renderer.Order.Steps;
        for (var i = steps.Length - 1; i >= 0; i--)
        {
            var widget = steps[i].Widget;
            if (!widget.CatchesPointer || !widget.ActiveInHierarchy || !IsAt(widget, point))
                continue;

            Front ??= widget;
            if (widget.InputLayer != InputLayer.Ground)
                _found.Add(widget);
        }

        return true;
    }

    public Vector2 ToUnits(Vector2 pixels) => renderer.FromWindow(pixels);

    private static bool IsAt(Widget widget, SKPoint point)
    {
        var own = widget.FromPixels(point);
        if (!(own.X >= 0 && own.Y >= 0 && own.X < widget.Size.X && own.Y < widget.Size.Y) || !widget.Hits(own))
            return false;

        return !PointerTargets.IsPassedThrough(widget) && !IsCutOff(widget, point);
    }

    /// <summary>Whether a list hides this point of the widget, such as the upper half of its first row.</summary>
    internal static bool IsCutOff(Widget widget, SKPoint point)
    {
        for (SceneObject above = widget; above.Parent is { } parent && above is not Widget { Order: > 0 }; above = parent)
        {
            if (parent is Widget { Clips: true } clipping && !clipping.PixelsOfRectangle().Contains((int)point.X, (int)point.Y))
                return true;
        }

        return false;
    }
}
