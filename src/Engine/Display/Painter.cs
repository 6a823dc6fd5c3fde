using SkiaSharp;

namespace Engine.Display;

/// <summary>What a widget paints with. The canvas counts in the widget's units, from its top left corner, y downwards.</summary>
public sealed class Painter
{
    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>How many pixels a unit of the widget takes up on the screen: prepare pictures at this size, and they stay sharp.</summary>
    public float PixelsPerUnit { get; internal set; }

    /// <summary>The part that is drawn now. What lies outside may be left out.</summary>
    public SKRect Visible => Canvas.LocalClipBounds;
}
