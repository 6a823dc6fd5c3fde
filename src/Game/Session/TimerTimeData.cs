namespace Game.Session;

/// <summary>A time that runs towards its end.</summary>
public interface ITimerTimeData
{
    /// <summary>Seconds that it takes.</summary>
    float TargetTime { get; set; }

    /// <summary>Seconds that have passed.</summary>
    float CurrentTime { get; set; }

    /// <returns>From 0 to 1; what takes no time is finished.</returns>
    float GetCurrentNormalizedTime();

    bool IsTimeOut();
}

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
