using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <inheritdoc cref="ITooltipPlacementor"/>
public abstract class BaseTooltipPlacementor : Component, ITooltipPlacementor
{
    public abstract void PlacementTooltip(BaseTooltip? tooltip);
}
