using Engine.Objects;

namespace Client.Scenes;

/// <summary>Passes on the frames of a session to services outside the scene.</summary>
public interface IGameStateMachine
{
    event Action? OnUpdated;

    event Action? OnFixedUpdated;

    /// <summary>Raised when everything in the scene has had its frame.</summary>
    event Action? OnLateUpdated;
}

/// <inheritdoc cref="IGameStateMachine"/>
public sealed class GameStateMachine : Component, IGameStateMachine
{
    public event Action? OnUpdated;
    public event Action? OnFixedUpdated;
    public event Action? OnLateUpdated;

    protected override void EachFrame()
    {
        // The game has no fixed time steps, so this is raised once in a frame.
        OnFixedUpdated?.Invoke();
        OnUpdated?.Invoke();
    }

    protected override void EachFrameLate() => OnLateUpdated?.Invoke();
}
