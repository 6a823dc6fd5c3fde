using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <summary>Has the panel that a tooltip is shown on.</summary>
public interface ITooltipCreator
{
    ITooltip? CreateTooltip();

    T? CreateTooltipT<T>()
        where T : Component;
}
