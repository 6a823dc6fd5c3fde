using Engine.Widgets;
using SkiaSharp;

namespace Engine.Display;

/// <summary>
/// Everything that a widget needs for painting. The canvas counts in the widget's units, from its top left corner, y downwards.
/// </summary>
public sealed class Painter
{
    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>How many pixels a unit of the widget takes up on the screen: prepare pictures at this size, and they stay sharp.</summary>
    public float PixelsPerUnit { get; internal set; }

    /// <summary>
    /// Whether the picture will only be seen small and out of focus. Then rough results are enough, and nothing should be prepared.
    /// </summary>
    public bool IsSketching { get; internal set; }

    /// <summary>The window, or null while something else is drawn on: a layer, or a picture for keeping.</summary>
    internal Surface? Surface { get; set; }

    /// <summary>
    /// Gives the pixels of the window to code that fills large areas by itself, on many threads. Write only within the clip of the canvas.
    /// </summary>
    /// <returns>Null where a graphics card draws, or where the canvas doesn't lead straight to the window.</returns>
    public SKPixmap? TakePixels()
    {
        if (Surface is null)
            return null;

        // Recorded steps have to be painted first, or they would cover the new pixels.
        if (Notes is not null)
        {
            Notes.CarryOutAndGoOn();
            Canvas = Notes.Canvas;
        }

        return Surface.TakePixels();
    }

    /// <summary>Whether the window still shows its last copy, in all of the part that is drawn now.</summary>
    internal bool ShowsKept { get; set; }

    /// <summary>Collects what all cores paint together, if they do.</summary>
    internal PaintingNotes? Notes { get; set; }

    /// <summary>Whose turn it is.</summary>
    internal Widget? Widget { get; set; }

    /// <summary>Collects all texts that are painted, for tests. Null: nothing is collected.</summary>
    internal List<WrittenText>? Written { get; set; }

    /// <summary>Leaves out all letters, to show what lies behind them.</summary>
    internal bool IsMute { get; set; }
}

/// <summary>A text as it stands on the screen, whichever widget wrote it.</summary>
/// <param name="Place">What the letters cover, in units of the screen counted from its top left corner.</param>
/// <param name="Room">The part of the screen where the widget can be seen at all.</param>
/// <param name="Size">Height of the smallest letters.</param>
/// <param name="IsCut">Whether it ends in dots for want of room.</param>
public readonly record struct WrittenText(Widget Widget, string Text, SKRect Place, SKRect Room, float Size, bool IsCut);
