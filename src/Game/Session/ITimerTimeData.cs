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
