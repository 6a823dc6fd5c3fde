using Engine.Objects;

namespace Toolbox.Objects;

/// <summary>Tells others when its object comes into the game and when it leaves.</summary>
public sealed class ReactiveTransformState : Component
{
    public event Action? OnEnableEvent;
    public event Action? OnDisableEvent;

    protected override void WhenEnabled() => OnEnableEvent?.Invoke();
    protected override void WhenDisabled() => OnDisableEvent?.Invoke();
}
