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
