using Engine.Objects;

namespace Toolbox.Objects;

/// <summary>Something that plays an ending before it is destroyed, and has events for both.</summary>
public interface IDieable
{
    event Action? OnStartedDie;

    event Action? OnDied;

    void Die(bool isImmediately = false, Action? onCompleted = null);
}

/// <summary>Raises the events when an ending starts and is over, then runs the callbacks of all callers.</summary>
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
