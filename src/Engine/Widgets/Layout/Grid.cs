using System.Numerics;

namespace Engine.Widgets;

/// <summary>Children in rows of equal cells.</summary>
public class Grid : Widget
{
    /// <summary>How many cells stand side by side. 0 means as many as fit.</summary>
    public int Columns { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Size of a cell. What is 0 follows from the room, or from the biggest child.</summary>
    public Vector2 Cell { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Room between two cells, to the side and below.</summary>
    public Vector2 Gap { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var (columns, cell) = FindCells(room);
        var count = CountCells();
        var used = Math.Min(columns, count);
        var rows = (count + columns - 1) / columns;
        return count == 0 ? Vector2.Zero : new Vector2(used, rows) * (cell + Gap) - Gap;
    }

    protected override void ArrangeContent()
    {
        var (columns, cell) = FindCells(Vector2.Max(Size - Padding.Total, Vector2.Zero));
        var index = 0;
        foreach (var child in Children)
        {
            if (child is not Widget { Active: true } widget)
                continue;

            if (widget.Floats)
            {
                ArrangeByAnchors(widget);
                continue;
            }

            var corner = new Vector2(index % columns, index / columns) * (cell + Gap) + new Vector2(Padding.Left, Padding.Top);
            var room = cell - widget.Margin.Total;
            var size = new Vector2(widget.Width ?? room.X, widget.Height ?? room.Y);
            corner += new Vector2(widget.Margin.Left, widget.Margin.Top) + (room - size) / 2;
            Arrange(widget, corner.X, corner.Y, size);
            index++;
        }
    }

    private int CountCells()
    {
        var count = 0;
        foreach (var child in Children)
        {
            if (child is Widget { Active: true, Floats: false })
                count++;
        }

        return count;
    }

    private (int Columns, Vector2 Cell) FindCells(Vector2 room)
    {
        var cell = Cell;
        if (cell.X == 0 && Columns > 0 && float.IsFinite(room.X))
            cell.X = (room.X - Gap.X * (Columns - 1)) / Columns;

        if (cell.X == 0 || cell.Y == 0)
        {
            var biggest = Vector2.Zero;
            foreach (var child in Children)
            {
                if (child is Widget { Active: true, Floats: false } widget)
                    biggest = Vector2.Max(
                        biggest, widget.Measure(new Vector2(cell.X == 0 ? room.X : cell.X, float.PositiveInfinity)) + widget.Margin.Total);
            }

            cell = new Vector2(cell.X == 0 ? biggest.X : cell.X, cell.Y == 0 ? biggest.Y : cell.Y);
        }

        var columns = Columns > 0 ? Columns : float.IsFinite(room.X) ? (int)((room.X + Gap.X) / Math.Max(cell.X + Gap.X, 1)) : CountCells();
        return (Math.Max(columns, 1), cell);
    }
}
