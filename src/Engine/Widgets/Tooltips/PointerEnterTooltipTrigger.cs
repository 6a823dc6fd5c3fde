using Engine.Input;

namespace Engine.Widgets.Tooltips;

/// <summary>Fires when the pointer comes over its widget.</summary>
public sealed class PointerEnterTooltipTrigger : BaseTooltipTrigger, IHoverTarget
{
    public override event Action<ITooltipTrigger>? OnTriggered;

    public void PointerEntered(Pointer pointer) => OnTriggered?.Invoke(this);

    public void PointerLeft(Pointer pointer)
    {
    }
}
