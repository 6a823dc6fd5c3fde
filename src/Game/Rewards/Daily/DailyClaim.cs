namespace Game.Rewards.Daily;

/// <summary>What the player may take once a day, whichever game he plays. Counts from the last time to the next.</summary>
public sealed class DailyClaim : IDisposable
{
    private readonly TimeProvider _time;
    private readonly DailyTimer _timer;
    private readonly Action<DateTime> _keep;

    /// <param name="lastTime">The earliest of all dates when it was never taken.</param>
    /// <param name="keep">Puts the time of a claim where it is saved.</param>
    public DailyClaim(TimeProvider time, DateTime lastTime, Action<DateTime> keep, Action onAvailable, Action<TimeSpan> onTimeLeft)
    {
        _time = time;
        _keep = keep;
        _timer = new DailyTimer(DailyTimer.DayInSeconds, time) { LastClaimTime = lastTime };
        _timer.OnAvailable += onAvailable;
        _timer.OnTimeLeftUpdated += onTimeLeft;
        _timer.StartLoop();

        // If the last time lay in the future, the timer has put it to now. That has to be saved, too.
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

    public void Dispose() => _timer.Destroy();
}
