namespace Game.Session;

/// <summary>Something that measures time while it is started, and can be watched.</summary>
public abstract class BaseTimer
{
    public event Action? OnStarted;

    public event Action? OnStopped;

    /// <summary>Raised in every frame while it is started.</summary>
    public event Action? OnUpdated;

    public bool IsStarted { get; protected set; }

    public abstract void StartTimer();

    public void StopTimer()
    {
        if (!IsStarted)
            return;

        IsStarted = false;
        OnStopped?.Invoke();
    }

    public abstract void ResetTimer();

    /// <summary>Seconds of game time.</summary>
    public abstract float GetTime();

    public abstract string GetTimeText();

    protected void ReportStarted() => OnStarted?.Invoke();

    protected void ReportUpdated() => OnUpdated?.Invoke();
}
