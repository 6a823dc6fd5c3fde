namespace Game.Session;

/// <inheritdoc cref="ITimerTimeData"/>
public struct TimerTimeData(float currentTime, float targetTime) : ITimerTimeData
{
    public float TargetTime { get; set; } = targetTime;
    public float CurrentTime { get; set; } = currentTime;

    public static TimerTimeData AddCurrentTime(TimerTimeData value, float addTime) => new(value.CurrentTime + addTime, value.TargetTime);

    public readonly float GetCurrentNormalizedTime() => TargetTime > 0 ? CurrentTime / TargetTime : 1;

    public readonly bool IsTimeOut() => TargetTime <= CurrentTime;

    public void SkipTimer() => CurrentTime = TargetTime;
}
