using Engine.Objects;

namespace Engine.Widgets.Helpers;

/// <summary>Shows only those children of a scrolled content that lie inside the view. For contents that place their children by hand.</summary>
public sealed class OptimizedScrollView : Component
{
    private int _firstVisibleIndex;
    private int _lastVisibleIndex;

    public required Widget ScrollViewRect { get; set; }

    public required Widget ContentRoot { get; set; }

    public void UpdateVisibleItems()
    {
        // Children come and go, so they are looked up each time. What is hidden keeps its place.
        var (min, max) = ScrollViewRect.BoundsOf(ScrollViewRect);
        _firstVisibleIndex = _lastVisibleIndex = -1;
        for (var i = 0; i < ContentRoot.Children.Count; i++)
        {
            if (ContentRoot.Children[i] is not Widget child)
                continue;

            var (bottom, top) = ScrollViewRect.BoundsOf(child);
            if (top.Y < min.Y || bottom.Y > max.Y)
                continue;

            _firstVisibleIndex = _firstVisibleIndex < 0 ? i : _firstVisibleIndex;
            _lastVisibleIndex = i;
        }

        (_firstVisibleIndex, _lastVisibleIndex) = (Math.Max(_firstVisibleIndex, 0), Math.Max(_lastVisibleIndex, 0));
        for (var i = 0; i < ContentRoot.Children.Count; i++)
            ContentRoot.Children[i].Active = i >= _firstVisibleIndex && i <= _lastVisibleIndex;
    }

    protected override void EachFrame() => UpdateVisibleItems();
}
