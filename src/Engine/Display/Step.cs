using Engine.Widgets;
using SkiaSharp;

namespace Engine.Display;

/// <summary>One widget in the order of drawing. Kept small and together, since each frame runs over all of them.</summary>
/// <param name="End">The first step that no longer belongs to its subtree.</param>
internal record struct Step(Widget Widget, int End, bool IsOnScreen)
{
    /// <summary>The pixels it covers, as far as they can be seen.</summary>
    public SKRectI Painted { get; set; }
}
