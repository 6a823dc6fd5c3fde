using System.Numerics;

namespace Engine.Widgets.Helpers;

/// <summary>Ties a widget to a point along the width of its owner: a mark on a bar.</summary>
public static class HorizontalPlacementUIObjectInUIOwnerObject
{
    /// <param name="target">From 0 to 1.</param>
    public static void PlacementObject(Widget owner, Widget element, float target)
    {
        element.SetParent(owner, keepPlace: true);
        var point = new Vector2(target, element.Anchors.Min.Y);
        element.Anchors = new Anchors(point, point);
        element.Offset = Vector2.Zero;
    }
}
