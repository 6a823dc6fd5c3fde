/*
 * Turns the target's place in the content into a horizontal scroll share and keeps the vertical
 * one.
 */
using System.Numerics;

namespace Engine.Widgets.Helpers;

/// <summary>Brings a part of a scroll area into the middle.</summary>
public static class ScrollAreaExtensions
{
    public static void ScrollToElementHorizontal(this ScrollArea area, Widget target)
    {
        area.LayoutNow();
        if (area.Content is not { } content || area.Room.X <= 0)
            return;

        var (min, max) = content.BoundsOf(target);
        var centre = (min.X + max.X) / 2 + content.Pivot.X * content.Size.X;
        // A centre at 700, a view 400 wide and 1000 of room give (700 - 200) / 1000 = 0.5.
        var position = Math.Clamp((centre - area.Size.X / 2) / area.Room.X, 0, 1);
        area.NormalizedPosition = new Vector2(position, area.NormalizedPosition.Y);
    }
}
