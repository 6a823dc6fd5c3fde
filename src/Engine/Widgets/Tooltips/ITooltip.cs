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
