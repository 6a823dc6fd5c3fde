namespace Foundation.Time;

/// <summary>Waits for a time. A screen that pauses the game must wait in real time, or it never goes on.</summary>
public static class Delay
{
    /// <summary>Stands still in a pause and follows the game's speed.</summary>
    public static ValueTask Game(double seconds, CancellationToken token = default) => FrameTasks.Here.GameDelay(seconds, token);

    public static ValueTask Real(double seconds, CancellationToken token = default) => FrameTasks.Here.RealDelay(seconds, token);
}
