namespace Engine.Widgets.Tooltips;

/// <summary>Says when a tooltip should come or go.</summary>
public interface ITooltipTrigger
{
    event Action<ITooltipTrigger>? OnTriggered;
}
