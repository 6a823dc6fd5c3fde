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

    /// <summary>Whether it always stands beside its widget, as in a list, where it would cover the neighbours.</summary>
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
        if (IsInList || (hasRoomAbove && isLeft != isRight && target.Parent is not Row))
        {
            left = !isRight ? end.X + Distance : corner.X - Distance - size.X;
            bottom = MathF.Max((corner.Y + end.Y - size.Y) / 2, Distance);
        }

        panel.Anchors = Anchors.BottomLeft;
        panel.Offset = new Vector2(left, bottom);
    }
}
