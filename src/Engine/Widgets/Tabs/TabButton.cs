using Engine.Objects;

namespace Engine.Widgets.Tabs;

/// <summary>One tab: what it opens, and how it looks while it is chosen and while it is not.</summary>
public sealed class TabButton : Component
{
    private TabController? _controller;

    public required Button Button { get; init; }
    public SceneObject? Content { get; init; }
    public SceneObject? ActiveState { get; init; }
    public SceneObject? InactiveState { get; init; }

    public void Initialize(TabController controller)
    {
        _controller = controller;
        Button.OnClick += OnClick;
        SetInactive();
    }

    public void OnClick() => _controller?.Select(this);
    public void SetActive() => Switch(true);
    public void SetInactive() => Switch(false);

    private void Switch(bool isOn)
    {
        Content?.Active = isOn;
        ActiveState?.Active = isOn;
        InactiveState?.Active = !isOn;
    }
}
