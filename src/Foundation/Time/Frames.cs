using System.Diagnostics;

namespace Foundation.Time;

/// <summary>Waits for frames of the game on whose main thread the caller runs.</summary>
public static class Frames
{
    public static ValueTask Next(CancellationToken token = default) =>
        FrameTasks.Here.Wait(FrameWait.Kind.NextFrame, 0, null, token);

    /// <summary>Asks the condition once a frame, from the next one on. A condition that holds already costs no frame.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken token = default) =>
        condition() ? ValueTask.CompletedTask : FrameTasks.Here.Wait(FrameWait.Kind.Condition, 0, condition, token);

    /// <summary>Waits for the first of several, such as an answer or a time limit, and cancels the others.</summary>
    /// <param name="waits">Each gets a token that ends when another one has won.</param>
    /// <returns>The number of the one that ended first.</returns>
    public static async Task<int> First(CancellationToken token, params Func<CancellationToken, Task>[] waits)
    {
        using var race = CancellationTokenSource.CreateLinkedTokenSource(token);
        var running = Array.ConvertAll(waits, wait => wait(race.Token));
        var first = await Task.WhenAny(running);
        race.Cancel();
        foreach (var other in running)
        {
            if (other != first)
                other.Forget();
        }

        await first;
        return Array.IndexOf(running, first);
    }
}

/// <summary>Waits for a time. A screen that pauses the game must wait in real time, or it never goes on.</summary>
public static class Delay
{
    /// <summary>Stands still in a pause and follows the game's speed.</summary>
    public static ValueTask Game(double seconds, CancellationToken token = default) => FrameTasks.Here.GameDelay(seconds, token);

    public static ValueTask Real(double seconds, CancellationToken token = default) => FrameTasks.Here.RealDelay(seconds, token);
}

/// <summary>
/// Spreads long work on the main thread over frames, so that the picture goes on moving. Each frame does as much as fits into its share of
/// time.
/// </summary>
public sealed class FrameShare
{
    private const double Milliseconds = 10;

    private long _start = Stopwatch.GetTimestamp();

    /// <summary>Goes on at once while the frame has time left, else in the next one.</summary>
    public async ValueTask Breathe()
    {
        if (Stopwatch.GetElapsedTime(_start).TotalMilliseconds < Milliseconds)
            return;

        // Code that awaits a frame runs in that frame's time. Waiting work starts at once.
        await Task.Yield();
        _start = Stopwatch.GetTimestamp();
    }
}
