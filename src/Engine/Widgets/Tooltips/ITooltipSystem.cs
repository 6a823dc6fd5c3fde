namespace Engine.Widgets.Tooltips;

/// <summary>Shows one tooltip at the right moments.</summary>
public interface ITooltipSystem;
