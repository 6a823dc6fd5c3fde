using Engine.Objects;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Display;

/// <summary>
/// The order of drawing. First the worlds, sorted by depth, then the canvases by their order. Below one widget, tree order holds, and
/// raised widgets come after all the rest of their canvas.
/// </summary>
internal sealed class DrawingOrder
{
    private readonly List<Widget> _raised = [];
    private readonly List<(float Key, int Index, Widget Widget)> _roots = [];
    private Step[] _steps = new Step[256];
    private int _count;

    public Span<Step> Steps => _steps.AsSpan(0, _count);

    /// <summary>The steps of widgets that may hide all that lies behind them.</summary>
    public List<int> Covers { get; } = [];

    public void Find(IReadOnlyList<Scene> scenes)
    {
        var before = _count;
        _count = 0;
        Covers.Clear();
        foreach (var scene in scenes)
        {
            foreach (var root in scene.Roots)
            {
                if (root is not Canvas)
                    FindStanding(root);
            }

            AddRoots(isOnScreen: false);
        }

        foreach (var scene in scenes)
        {
            foreach (var root in scene.Roots)
            {
                if (root is Canvas { Active: true } canvas)
                    _roots.Add((canvas.Order, _roots.Count, canvas));
            }
        }

        AddRoots(isOnScreen: true);

        // Old entries are cleared, or their widgets would keep an ended world in memory.
        if (_count < before)
            Array.Clear(_steps, _count, before - _count);
    }

    /// <summary>Finds out anew what each widget covers together with all below it.</summary>
    public void FindReaches()
    {
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var step = ref _steps[i];
            var reach = step.Painted;
            for (var below = i + 1; below < step.End; below = _steps[below].End)
            {
                ref readonly var its = ref _steps[below].Reach;
                if (!its.IsEmpty)
                    reach = reach.IsEmpty ? its : SKRectI.Union(reach, its);
            }

            step.Reach = reach;
        }
    }

    // Objects of the world are sorted one by one, each with everything below it.
    private void FindStanding(SceneObject above)
    {
        if (!above.Active)
            return;

        if (above is Widget widget)
        {
            widget.StandingDepth = widget.Depth;
            _roots.Add((-widget.Depth, _roots.Count, widget));
            return;
        }

        foreach (var child in above.Children)
            FindStanding(child);
    }

    private void AddRoots(bool isOnScreen)
    {
        _roots.Sort(static (a, b) => a.Key != b.Key ? a.Key.CompareTo(b.Key) : a.Index.CompareTo(b.Index));
        foreach (var (_, _, root) in _roots)
        {
            Add(root, isOnScreen);
            while (_raised.Count > 0)
                Add(TakeLowestRaised(), isOnScreen);
        }

        _roots.Clear();
    }

    private void Add(Widget widget, bool isOnScreen)
    {
        if (_count == _steps.Length)
            Array.Resize(ref _steps, _count * 2);

        var index = _count++;
        widget.Step = index;
        if (widget.IsOpaque)
            Covers.Add(index);

        AddBelow(widget, isOnScreen);
        _steps[index] = new Step(widget, _count, isOnScreen) { Painted = widget.Painted };
    }

    private void AddBelow(SceneObject above, bool isOnScreen)
    {
        var last = -1;
        foreach (var child in above.Children)
        {
            if (!child.Active)
                continue;

            if (child is not Widget widget)
            {
                AddBelow(child, isOnScreen);
                continue;
            }

            if (widget.Order > 0)
            {
                _raised.Add(widget);
                continue;
            }

            // Siblings that have changed places cover each other in a new way.
            if (widget.Step >= 0 && widget.Step < last)
                widget.GroupChanged();

            last = Math.Max(last, widget.Step);
            Add(widget, isOnScreen);
        }
    }

    private Widget TakeLowestRaised()
    {
        var lowest = 0;
        for (var i = 1; i < _raised.Count; i++)
        {
            if (_raised[i].Order < _raised[lowest].Order)
                lowest = i;
        }

        var widget = _raised[lowest];
        _raised.RemoveAt(lowest);
        return widget;
    }
}

/// <summary>One widget in the order of drawing. Small, since each frame runs over all of them.</summary>
/// <param name="End">The first step that no longer belongs to its subtree.</param>
internal record struct Step(Widget Widget, int End, bool IsOnScreen)
{
    /// <summary>The pixels it covers, as far as they can be seen.</summary>
    public SKRectI Painted { get; set; }

    /// <summary>The pixels that it covers together with all below it.</summary>
    public SKRectI Reach;
}
