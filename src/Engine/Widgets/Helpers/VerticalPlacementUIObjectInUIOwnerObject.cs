using System.Numerics;

namespace Engine.Widgets.Helpers;

/// <summary>Ties a widget to a point along the height of its owner: a mark on a bar.</summary>
public static class VerticalPlacementUIObjectInUIOwnerObject
{
    /// <param name="target">From 0 to 1.</param>
    public static void PlacementObject(Widget owner, Widget element, float target)
    {
        element.SetParent(owner, keepPlace: true);
        var point = new Vector2(element.Anchors.Min.X, target);
        element.Anchors = new Anchors(point, point);
        element.Offset = Vector2.Zero;
    }
}
