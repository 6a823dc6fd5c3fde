using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <inheritdoc cref="ITooltipInitilizer"/>
public abstract class BaseTooltipInitilizer : Component, ITooltipInitilizer
{
    public abstract void TryInitiizeTooltip();
}
