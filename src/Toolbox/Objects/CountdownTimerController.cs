using Foundation.Services;
using Foundation.Time;
using Game.Session;

namespace Toolbox.Objects;

/// <summary>Counts game time down to 0.</summary>
public sealed class CountdownTimerController(Clock clock) : BaseTimer
{
    private float _countdownTime;
    private float _currentTime;
    private int _starts;

    public event Action? OnTimeOut;

    public void Init(float countdownTime) => _countdownTime = countdownTime;

    public override void ResetTimer() => _currentTime = _countdownTime;

    public override void StartTimer()
    {
        StopTimer();
        IsStarted = true;
        CountDown(++_starts).Forget();
        ReportStarted();
    }

    public override float GetTime() => _currentTime;

    public override string GetTimeText() => _currentTime.ToString();

    /// <summary>From 0 at the start to 1 at the end.</summary>
    public float GetNormalizedTimeToEnd() => _countdownTime > 0 ? Math.Abs(_currentTime / _countdownTime - 1) : 1;

    private async Task CountDown(int start)
    {
        while (_currentTime > 0)
        {
            _currentTime -= clock.DeltaTime;
            ReportUpdated();
            await Frames.Next();
            if (!IsStarted || start != _starts)
                return;
        }

        StopTimer();
        OnTimeOut.Tell();
    }
}
