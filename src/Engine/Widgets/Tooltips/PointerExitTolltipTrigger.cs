using Engine.Input;

namespace Engine.Widgets.Tooltips;

/// <summary>Fires when the pointer leaves its widget, or the widget leaves the pointer.</summary>
public sealed class PointerExitTolltipTrigger : BaseTooltipTrigger, IHoverTarget
{
    public override event Action<ITooltipTrigger>? OnTriggered;

    public void PointerEntered(Pointer pointer)
    {
    }

    public void PointerLeft(Pointer pointer) => OnTriggered?.Invoke(this);

    protected override void WhenDisabled() => OnTriggered?.Invoke(this);
}
