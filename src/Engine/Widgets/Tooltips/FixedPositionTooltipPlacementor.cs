using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets.Tooltips;

/// <summary>Puts a tooltip where a certain object stands.</summary>
public sealed class FixedPositionTooltipPlacementor : BaseTooltipPlacementor
{
    public required SceneObject TargetPosition { get; set; }

    public override void PlacementTooltip(BaseTooltip? tooltip)
    {
        if (Alive.Is(tooltip))
            tooltip.Owner.Position = TargetPosition.Position;
    }
}
