using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Widgets.Texts;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A row whose children stand in the columns of its table.</summary>
public class TableRow : Widget, IHoverTarget
{
    private const float SidePadding = 16;

    private bool _isHovered;

    public required IReadOnlyList<TableColumn> Columns { get; init; }

    /// <summary>Every other row is a little lighter, so that long rows are easier to follow.</summary>
    public bool IsStriped { get; set { if (field != value) { field = value; Redraw(); } } }

    public bool IsSelected { get; set { if (field != value) { field = value; Redraw(); } } }

    protected override bool KeepsSize => true;

    public void PointerEntered(Pointer pointer) => Hover(true);

    public void PointerLeft(Pointer pointer) => Hover(false);

    protected override void ActivityChanged()
    {
        base.ActivityChanged();
        _isHovered = false;
    }

    protected override Vector2 MeasureContent(Vector2 room) => new(float.IsFinite(room.X) ? room.X : 0, Theme.RowHeight);

    protected override void ArrangeContent()
    {
        var left = SidePadding;
        var free = Size.X - SidePadding * 2;
        var shares = 0f;
        foreach (var column in Columns)
        {
            free -= column.Width;
            shares += column.Width == 0 ? column.Share : 0;
        }

        for (var i = 0; i < Columns.Count && i < Children.Count; i++)
        {
            var column = Columns[i];
            var width = column.Width > 0 ? column.Width : MathF.Max(free, 0) * column.Share / shares;
            if (Children[i] is Widget { Active: true } cell)
            {
                var room = new Vector2(MathF.Max(width - (i < Columns.Count - 1 ? Theme.Gap : 0), 0), Size.Y);
                var size = cell.Measure(room);
                size = new Vector2(
                    cell is Label or Slider && cell.Width == null ? room.X : MathF.Min(size.X, room.X), MathF.Min(size.Y, room.Y));
                var spare = column.Align switch { TextAlign.Middle => (room.X - size.X) / 2, TextAlign.End => room.X - size.X, _ => 0 };
                Arrange(cell, left + spare, (Size.Y - size.Y) / 2, size);
            }

            left += width;
        }
    }

    protected internal override void Paint(Painter painter)
    {
        var box = Boxes.Snap(painter, PaintBounds);
        var colour = IsSelected ? Theme.Hover : _isHovered ? Theme.Hover.WithOpacity(0.6f) : Theme.Stripe;
        if (IsStriped || _isHovered || IsSelected)
            painter.Canvas.DrawRect(box, Brushes.Fill(colour));

        var line = new SKRect(box.Left, box.Bottom - 1 / painter.PixelsPerUnit, box.Right, box.Bottom);
        painter.Canvas.DrawRect(line, Brushes.Fill(Theme.Divider));
    }

    private void Hover(bool isHovered)
    {
        _isHovered = isHovered;
        Redraw();
    }
}
