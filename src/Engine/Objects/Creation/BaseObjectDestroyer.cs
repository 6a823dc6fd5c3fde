namespace Engine.Objects.Creation;

/// <inheritdoc cref="IObjectDestroyer"/>
public class BaseObjectDestroyer : Component, IObjectDestroyer
{
    /// <summary>An object without a pool lives on for a moment, so that its last sound or fade is not cut.</summary>
    protected const double Afterlife = 0.1;

    public event Action? OnDestroyed;

    public virtual void TryPush() => OnDestroyed?.Invoke();
}
