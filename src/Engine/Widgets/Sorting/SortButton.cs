using Engine.Objects;

namespace Engine.Widgets.Sorting;

/// <summary>The title of a column. The first click asks for the largest on top, the next one for the smallest, and so on.</summary>
public sealed class SortButton : Component
{
    /// <summary>With whether the order should go up.</summary>
    public event Action<bool>? OnClicked;

    /// <summary>The button that it stands on, unless another is given.</summary>
    public Button? Button { get; set; }

    public bool IsReverted { get; set; }

    protected override void WhenCreated()
    {
        Button ??= Owner.Get<Button>();
        Button?.OnClick += Click;
    }

    protected override void WhenDestroyed() => Button?.OnClick -= Click;

    private void Click()
    {
        OnClicked?.Invoke(IsReverted);
        if (Button is SortTitle title)
            title.IsAscending = IsReverted;
        IsReverted = !IsReverted;
    }
}
