using Engine.Objects;

namespace Engine.Widgets.Tooltips;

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
