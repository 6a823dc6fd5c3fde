using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <summary>A small explanation beside something.</summary>
public interface ITooltip
{
    event Action<ITooltip>? OnShowed;
    event Action<ITooltip>? OnHided;

    void Show();

    void Hide();

    bool IsShowed { get; }
}

/// <inheritdoc cref="ITooltip"/>
public class BaseTooltip : Component, ITooltip
{
    public event Action<ITooltip>? OnShowed;
    public event Action<ITooltip>? OnHided;

    public bool IsShowed => IsAlive && Owner.Active;

    public virtual void Show()
    {
        Owner.Active = true;
        OnShowed?.Invoke(this);
    }

    public virtual void Hide()
    {
        Owner.Active = false;
        OnHided?.Invoke(this);
    }
}

/// <summary>Explains by a text.</summary>
public sealed class DefaultTextTooltip : BaseTooltip
{
    public required Label TextContent { get; set; }

    public void Init(string content) => TextContent.Text = content;
}

/// <summary>Fills a tooltip before it is shown.</summary>
public interface ITooltipInitilizer;

/// <inheritdoc cref="ITooltipInitilizer"/>
public abstract class BaseTooltipInitilizer : Component, ITooltipInitilizer
{
    public abstract void TryInitiizeTooltip();
}

/// <summary>Has the panel that a tooltip is shown on.</summary>
public interface ITooltipCreator
{
    ITooltip? CreateTooltip();

    T? CreateTooltipT<T>()
        where T : Component;
}

/// <inheritdoc cref="ITooltipCreator"/>
public abstract class BaseTooltipCreator : Component, ITooltipCreator
{
    public abstract ITooltip? CreateTooltip();

    public abstract T? CreateTooltipT<T>()
        where T : Component;
}

/// <summary>Uses a panel that stands in the scene already.</summary>
public sealed class LocalStaticTooltipCreator : BaseTooltipCreator
{
    public required BaseTooltip Tooltip { get; set; }

    public override ITooltip? CreateTooltip() => Tooltip;

    public override T? CreateTooltipT<T>()
        where T : class => Tooltip.Owner.Get<T>();
}
