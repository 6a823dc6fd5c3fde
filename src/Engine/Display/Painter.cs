using Engine.Widgets;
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

    /// <summary>Whose turn it is.</summary>
    internal Widget? Widget { get; set; }

    /// <summary>Collects all that is written, if somebody wants to read it.</summary>
    internal List<WrittenText>? Written { get; set; }
}

/// <summary>A text as it stands on the screen, whichever widget wrote it.</summary>
/// <param name="Place">What the letters cover, in units of the screen counted from its top left corner.</param>
/// <param name="Room">The part of the screen where the widget can be seen at all.</param>
/// <param name="Size">Height of the smallest letters.</param>
/// <param name="IsCut">Whether it ends in dots for want of room.</param>
public readonly record struct WrittenText(Widget Widget, string Text, SKRect Place, SKRect Room, float Size, bool IsCut);
