using Engine.Objects;

namespace Client.Scenes;

/// <inheritdoc cref="IGameStateMachine"/>
public sealed class GameStateMachine : Component, IGameStateMachine
{
    public event Action? OnUpdated;
    public event Action? OnFixedUpdated;
    public event Action? OnLateUpdated;

    protected override void EachFrame()
    {
        // The game has no steps of fixed length: they are its frames.
        OnFixedUpdated?.Invoke();
        OnUpdated?.Invoke();
    }

    protected override void EachFrameLate() => OnLateUpdated?.Invoke();
}
