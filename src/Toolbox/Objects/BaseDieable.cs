using Engine.Objects;

namespace Toolbox.Objects;

/// <summary>Something whose end is worth watching: it plays an ending before it is gone.</summary>
public interface IDieable
{
    event Action? OnStartedDie;

    event Action? OnDied;

    void Die(bool isImmediately = false, Action? onCompleted = null);
}

/// <summary>Tells of the start and the end of an ending, and runs what every caller has left to do after it.</summary>
public abstract class BaseDieable : Component, IDieable
{
    private Action? _onCompleted;

    public event Action? OnStartedDie;

    public event Action? OnDied;

    public void Die(bool isImmediately = false, Action? onCompleted = null)
    {
        OnStartedDie?.Invoke();

        // A second call starts the ending anew, but the callback of the first one must still be called.
        _onCompleted += onCompleted;
        PlayEnding();
    }

    protected abstract void PlayEnding();

    protected void TellDied()
    {
        var onCompleted = _onCompleted;
        _onCompleted = null;
        onCompleted?.Invoke();
        OnDied?.Invoke();
    }
}
