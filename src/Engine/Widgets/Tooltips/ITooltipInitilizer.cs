namespace Engine.Widgets.Tooltips;

/// <summary>Fills a tooltip before it is shown.</summary>
public interface ITooltipInitilizer;
