using Foundation.Services;
using Foundation.Time;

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
        OnStopped.Tell();
    }

    public abstract void ResetTimer();

    /// <summary>Seconds of game time.</summary>
    public abstract float GetTime();

    public abstract string GetTimeText();

    protected void ReportStarted() => OnStarted.Tell();

    protected void ReportUpdated() => OnUpdated.Tell();
}

/// <summary>The clock of a session. It also ticks in a pause, with a time of 0.</summary>
public sealed partial class TimerController : BaseTimer, ITickable
{
    [Service] private Clock _clock;

    // In single precision, after some hours a frame would be too short to be added.
    private double _currentTime;

    public void Tick()
    {
        if (!IsStarted)
            return;

        _currentTime += _clock.DeltaTime;
        ReportUpdated();
    }

    public override void StartTimer()
    {
        if (IsStarted)
            return;

        IsStarted = true;
        ReportStarted();
    }

    public override void ResetTimer() => _currentTime = 0;

    public override float GetTime() => (float)_currentTime;

    /// <summary>Seconds of game time that this frame lasts.</summary>
    public float GetTickTime() => _clock.DeltaTime;

    /// <summary>Whole days are left out.</summary>
    public override string GetTimeText() => TimeSpan.FromSeconds(_currentTime).ToString(@"hh\:mm\:ss");
}
