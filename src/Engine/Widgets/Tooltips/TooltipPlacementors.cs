using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets.Tooltips;

/// <summary>Brings a tooltip to its place.</summary>
public interface ITooltipPlacementor;

/// <inheritdoc cref="ITooltipPlacementor"/>
public abstract class BaseTooltipPlacementor : Component, ITooltipPlacementor
{
    public abstract void PlacementTooltip(BaseTooltip? tooltip);
}

/// <summary>
/// Puts a tooltip beside its widget, where it covers the fewest buttons. Among equal places it prefers the one above, or the side at the
/// edges of the screen.
/// </summary>
public sealed partial class BesideTooltipPlacementor : BaseTooltipPlacementor
{
    private const float Distance = 10;

    /// <summary>Units from the edge of the screen. Tooltips of widgets in this strip stand beside them, not above.</summary>
    private const float Side = 60;

    [Service] private Stage _stage;

    /// <summary>Whether it stands in a list. Then a tooltip rather comes to its side than above, where its neighbours are.</summary>
    public bool IsInList { get; set; }

    /// <summary>What the tooltip tells of, such as the whole row of a button: it stands beside all of that.</summary>
    public Widget? Subject { get; set; }

    public override void PlacementTooltip(BaseTooltip? tooltip)
    {
        if (!Alive.Is(tooltip) || tooltip.Owner is not Widget panel || Owner is not Widget target)
            return;

        // Hidden, it has no size yet.
        var size = panel.Measure(new Vector2(float.PositiveInfinity));
        var (corner, end) = EndsOf(Subject ?? target);
        var left = Math.Clamp((corner.X + end.X - size.X) / 2, Distance, MathF.Max(_stage.Size.X - size.X - Distance, Distance));
        var beside = Math.Clamp((corner.Y + end.Y - size.Y) / 2, Distance, MathF.Max(_stage.Size.Y - size.Y - Distance, Distance));
        var (above, below) = (new Vector2(left, end.Y + Distance), new Vector2(left, corner.Y - Distance - size.Y));
        var (atLeft, atRight) = (new Vector2(corner.X - Distance - size.X, beside), new Vector2(end.X + Distance, beside));
        var isAtEdge = target.Parent is not Row && (corner.X < Side) != (end.X > _stage.Size.X - Side);
        Vector2[] places = IsInList || Subject is not null || isAtEdge ? [atRight, atLeft, above, below] : [above, below, atRight, atLeft];
        panel.Anchors = Anchors.BottomLeft;
        panel.Offset = places.Where(place => HasRoom(place, size)).DefaultIfEmpty(below).MinBy(place => CountCovered(place, size));
    }

    private static (Vector2 Low, Vector2 High) EndsOf(Widget widget) =>
        (widget.ToScreen(-widget.Pivot * widget.Size), widget.ToScreen((Vector2.One - widget.Pivot) * widget.Size));

    private bool HasRoom(Vector2 corner, Vector2 size) =>
        corner.X >= 0 && corner.Y >= 0 && corner.X + size.X <= _stage.Size.X && corner.Y + size.Y <= _stage.Size.Y;

    /// <summary>Texts beside a button in its row explain it, so covering them counts more than covering other buttons.</summary>
    private (int Neighbours, int Buttons) CountCovered(Vector2 corner, Vector2 size)
    {
        var neighbours = Owner.Parent is Row row ? row.Children.OfType<Widget>().Where(widget => widget != Owner && widget.Active) : [];

        // Its screen, or the map with all that stands on it.
        SceneObject ground = Owner;
        while (ground is not Canvas && ground.Parent is { } above)
            ground = above;

        return (neighbours.Count(IsCovered), ground.AllBelow<Control>().Count(IsCovered));

        bool IsCovered(Widget widget)
        {
            var (low, high) = EndsOf(widget);
            return low.X < corner.X + size.X && high.X > corner.X && low.Y < corner.Y + size.Y && high.Y > corner.Y;
        }
    }
}
