namespace Engine.Widgets.Tooltips;

/// <summary>Brings a tooltip to its place.</summary>
public interface ITooltipPlacementor;
