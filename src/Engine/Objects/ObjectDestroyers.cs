namespace Engine.Objects;

/// <summary>Takes one object out of the game: back to its pool, or for good.</summary>
public interface IObjectDestroyer
{
    event Action? OnDestroyed;

    void TryPush();
}

/// <inheritdoc cref="IObjectDestroyer"/>
public class BaseObjectDestroyer : Component, IObjectDestroyer
{
    /// <summary>Real seconds that an object without a pool lives on, so that its last sound or fade isn't cut.</summary>
    protected const double Afterlife = 0.1;

    public event Action? OnDestroyed;

    public virtual void TryPush() => OnDestroyed?.Invoke();
}
