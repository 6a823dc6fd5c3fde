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
/// Puts a tooltip above its widget, or below where the screen ends. At the sides of the screen it comes beside its widget, as long as no
/// neighbour stands there.
/// </summary>
public sealed class BesideTooltipPlacementor : BaseTooltipPlacementor
{
    private const float Distance = 10;
    private const float Side = 60;

    private Stage _stage = null!;

    /// <summary>
    /// Whether it stands in a list, where a tooltip above would cover the neighbours. Then it comes to that side on which it leaves more buttons free.
    /// </summary>
    public bool IsInList { get; set; }

    public void Construct(Stage stage) => _stage = stage;

    public override void PlacementTooltip(BaseTooltip? tooltip)
    {
        if (!Alive.Is(tooltip) || tooltip.Owner is not Widget panel || Owner is not Widget target)
            return;

        // Hidden, it has no size yet.
        var size = panel.Measure(new Vector2(float.PositiveInfinity));
        var corner = target.ToScreen(-target.Pivot * target.Size);
        var end = target.ToScreen((Vector2.One - target.Pivot) * target.Size);
        var middle = (corner.X + end.X) / 2;
        var left = Math.Clamp(middle - size.X / 2, Distance, MathF.Max(_stage.Size.X - size.X - Distance, Distance));
        var hasRoomAbove = end.Y + Distance + size.Y <= _stage.Size.Y;
        var bottom = hasRoomAbove ? end.Y + Distance : corner.Y - Distance - size.Y;
        var (isLeft, isRight) = (corner.X < Side, end.X > _stage.Size.X - Side);
        var beside = MathF.Max((corner.Y + end.Y - size.Y) / 2, Distance);
        var (atLeft, atRight) = (new Vector2(corner.X - Distance - size.X, beside), new Vector2(end.X + Distance, beside));
        panel.Anchors = Anchors.BottomLeft;
        panel.Offset = IsInList && FindFreerSide(atLeft, atRight, size) is { } side ? side
            : hasRoomAbove && isLeft != isRight && target.Parent is not Row ? isRight ? atLeft : atRight
            : new Vector2(left, bottom);
    }

    /// <returns>None where neither has room.</returns>
    private Vector2? FindFreerSide(Vector2 left, Vector2 right, Vector2 size) =>
        right.X + size.X > _stage.Size.X ? left.X < 0 ? null : left
        : left.X < 0 || CountCovered(right, size).CompareTo(CountCovered(left, size)) <= 0 ? right
        : left;

    /// <summary>What stands beside a button in its row tells what it does, and counts more than all other buttons.</summary>
    private (int Neighbours, int Buttons) CountCovered(Vector2 corner, Vector2 size)
    {
        var neighbours = Owner.Parent is Row row ? row.Children.OfType<Widget>().Where(widget => widget != Owner && widget.Active) : [];
        return (neighbours.Count(IsCovered), (Owner.GetInParents<Canvas>()?.AllBelow<Button>() ?? []).Count(IsCovered));

        bool IsCovered(Widget widget)
        {
            var (low, high) = (widget.ToScreen(-widget.Pivot * widget.Size), widget.ToScreen((Vector2.One - widget.Pivot) * widget.Size));
            return low.X < corner.X + size.X && high.X > corner.X && low.Y < corner.Y + size.Y && high.Y > corner.Y;
        }
    }
}
