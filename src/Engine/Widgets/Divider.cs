using System.Numerics;
using Engine.Display;
using Foundation.Values;

namespace Engine.Widgets;

/// <summary>A thin line between two things: lying in a column, standing in a row.</summary>
public sealed class Divider : Widget
{
    /// <summary>Between the rows of a list. That of the last one lies outside, where the list cuts it off.</summary>
    public static Divider BelowRow() => new() { Anchors = Anchors.BottomEdge, Offset = new Vector2(0, -1) };

    public Colour Colour { get; set { if (field != value) { field = value; Redraw(); } } } = Theme.Divider;

    protected override Vector2 MeasureContent(Vector2 room) => Vector2.One;

    protected internal override void Paint(Painter painter)
    {
        var line = Boxes.Snap(painter, PaintBounds);
        var pixel = 1 / painter.PixelsPerUnit;
        if (Size.X >= Size.Y)
            line.Bottom = line.Top + pixel;
        else
            line.Right = line.Left + pixel;
        painter.Canvas.DrawRect(line, Brushes.Fill(Colour));
    }
}
