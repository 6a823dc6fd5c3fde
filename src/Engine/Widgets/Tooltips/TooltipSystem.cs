using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets.Tooltips;

/// <summary>Shows one tooltip at the right moments.</summary>
public interface ITooltipSystem;

/// <summary>Joins what fires, what is shown and where it stands. Any trigger that hides closes the tooltip, whoever opened it.</summary>
public sealed class TooltipSystem : Component, ITooltipSystem
{
    private BaseTooltip? _currentTooltip;

    public required BaseTooltipCreator TooltipCreator { get; set; }

    public required BaseTooltipPlacementor TooltipPlacementor { get; set; }

    public IReadOnlyList<BaseTooltipTrigger>? ShowTooltipTriggers { get; set; }

    public IReadOnlyList<BaseTooltipTrigger>? HideTooltipTriggers { get; set; }

    public void ShowTooltip()
    {
        if (!Alive.Is(_currentTooltip))
        {
            _currentTooltip = TooltipCreator.CreateTooltipT<BaseTooltip>();
            _currentTooltip?.Hide();
        }

        if (_currentTooltip is not { IsShowed: false } tooltip)
            return;

        TooltipPlacementor.PlacementTooltip(tooltip);
        tooltip.Show();
    }

    public void HideTooltip()
    {
        if (_currentTooltip is { IsShowed: true } tooltip)
            tooltip.Hide();
    }

    protected override void WhenCreated()
    {
        foreach (var trigger in ShowTooltipTriggers ?? [])
            trigger.OnTriggered += Show;
        foreach (var trigger in HideTooltipTriggers ?? [])
            trigger.OnTriggered += Hide;
    }

    protected override void WhenDestroyed()
    {
        foreach (var trigger in ShowTooltipTriggers ?? [])
            trigger.OnTriggered -= Show;
        foreach (var trigger in HideTooltipTriggers ?? [])
            trigger.OnTriggered -= Hide;
    }

    private void Show(ITooltipTrigger trigger) => ShowTooltip();

    private void Hide(ITooltipTrigger trigger) => HideTooltip();
}
