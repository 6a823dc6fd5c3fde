using System.Numerics;
using Engine.Display;
using Engine.Widgets.Texts;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>The title of a column, which sorts the table when it is pressed.</summary>
public sealed class SortTitle : Button
{
    private const float ArrowRoom = 16;

    private static readonly ControlLook Capitals = ButtonLook.Plain with { Text = Widgets.Text.Caption, Padding = 0 };

    public SortTitle()
    {
        Look = Capitals;
        Align = TextAlign.Start;
    }

    /// <summary>Null while another column decides the order.</summary>
    public bool? IsAscending { get; set { if (field != value) { field = value; IsSelected = value != null; Redraw(); } } }

    protected override Vector2 MeasureContent(Vector2 room) => base.MeasureContent(room) + new Vector2(ArrowRoom, 0);

    protected internal override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (IsAscending is not { } isUp)
            return;

        var middle = new SKPoint(Align == TextAlign.End ? ArrowRoom / 2 - 2 : Size.X - ArrowRoom / 2 + 2, Size.Y / 2);
        var tip = isUp ? -3 : 3;
        using var arrow = new SKPath();
        arrow.MoveTo(middle.X - 4.5f, middle.Y - tip);
        arrow.LineTo(middle.X + 4.5f, middle.Y - tip);
        arrow.LineTo(middle.X, middle.Y + tip);
        arrow.Close();
        painter.Canvas.DrawPath(arrow, Brushes.Fill(Theme.Gold));
    }
}
