namespace Engine.Objects.Creation;

/// <summary>Something whose end is worth watching: it plays an ending before it is gone.</summary>
public interface IDieable
{
    event Action? OnStartedDie;

    event Action? OnDied;

    void Die(bool isImmediately = false, Action? onCompleted = null);
}
