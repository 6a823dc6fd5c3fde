namespace Engine.Widgets.Tooltips;

/// <summary>Uses a panel that stands in the scene already.</summary>
public sealed class LocalStaticTooltipCreator : BaseTooltipCreator
{
    public required BaseTooltip Tooltip { get; set; }

    public override ITooltip? CreateTooltip() => Tooltip;

    public override T? CreateTooltipT<T>()
        where T : class => Tooltip.Owner.Get<T>();
}
