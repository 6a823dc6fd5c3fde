namespace Game.Rewards.Daily;

/// <summary>Something that the player can take once a day, over all his games. Counts from the last time to the next.</summary>
public sealed class DailyClaim : IDisposable
{
    private readonly TimeProvider _time;
    private readonly DailyTimer _timer;
    private readonly Action<DateTime> _keep;

    /// <param name="lastTime">The earliest of all dates when it was never taken.</param>
    /// <param name="keep">Saves the time of a claim.</param>
    public DailyClaim(TimeProvider time, DateTime lastTime, Action<DateTime> keep, Action onAvailable, Action<TimeSpan> onTimeLeft)
    {
        _time = time;
        _keep = keep;
        _timer = new DailyTimer(DailyTimer.DayInSeconds, time) { LastClaimTime = lastTime };
        _timer.OnAvailable += onAvailable;
        _timer.OnTimeLeftUpdated += onTimeLeft;
        _timer.StartLoop();

        // A last time in the future was set to now by the timer. That has to be saved, too.
        if (_timer.LastClaimTime != lastTime)
            keep(_timer.LastClaimTime);
    }

    public bool IsAvailable => _timer.IsAvailable();

    public TimeSpan RemainingTime => _timer.GetRemainingTime();

    public void Take()
    {
        TakeUnsaved();
        Keep();
    }

    /// <summary>
    /// The player has it, but the world with the gift isn't saved yet. Without <see cref="Keep"/> he may take it again the next time.
    /// </summary>
    public void TakeUnsaved()
    {
        _timer.StopLoop();
        _timer.LastClaimTime = _time.GetLocalNow().DateTime;
        _timer.StartLoop();
    }

    public void Keep() => _keep(_timer.LastClaimTime);

    /// <summary>Allows the next time at once, in this session only.</summary>
    public void AllowNow()
    {
        _timer.StopLoop();
        _timer.LastClaimTime = _time.GetLocalNow().DateTime.AddSeconds(-_timer.IntervalSeconds);
        _timer.StartLoop();
    }

    public void Dispose() => _timer.Destroy();
}
