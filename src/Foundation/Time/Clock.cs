namespace Foundation.Time;

/// <summary>The two times of a running game: real time, and game time, which a pause stops and a speed stretches.</summary>
public sealed class Clock
{
    /// <summary>Seconds. After a stall, such as a dragged window or a sleeping laptop, the game must not jump ahead.</summary>
    public const double LongestFrame = 0.1;

    public float TimeScale
    {
        get;
        set => field = float.IsFinite(value) && value > 0 ? value : 0;
    } = 1;

    /// <summary>Length of this frame in game time, 0 in a pause.</summary>
    public float DeltaTime { get; private set; }

    public float UnscaledDeltaTime { get; private set; }

    /// <summary>Seconds for what the player reads or watches: 0 in a pause, and not more in a fast game.</summary>
    public float ReadingTime => Math.Min(DeltaTime, UnscaledDeltaTime);

    /// <summary>Game time since the start, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>Real time since the start, in seconds, without the stalls.</summary>
    public double RealTime { get; private set; }

    public long Frame { get; private set; }

    public void Advance(double realSeconds)
    {
        var seconds = Math.Clamp(realSeconds, 0, LongestFrame);
        Frame++;
        UnscaledDeltaTime = (float)seconds;
        DeltaTime = (float)(seconds * TimeScale);
        RealTime += seconds;
        Time += seconds * TimeScale;
    }
}
