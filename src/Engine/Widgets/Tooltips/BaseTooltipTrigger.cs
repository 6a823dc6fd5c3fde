using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <inheritdoc cref="ITooltipTrigger"/>
public abstract class BaseTooltipTrigger : Component, ITooltipTrigger
{
    public abstract event Action<ITooltipTrigger>? OnTriggered;
}
