using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <inheritdoc cref="ITooltipCreator"/>
public abstract class BaseTooltipCreator : Component, ITooltipCreator
{
    public abstract ITooltip? CreateTooltip();

    public abstract T? CreateTooltipT<T>()
        where T : Component;
}
