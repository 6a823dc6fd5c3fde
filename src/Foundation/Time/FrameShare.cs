using System.Diagnostics;

namespace Foundation.Time;

/// <summary>Spreads long work on the main thread over frames, so that the picture goes on moving. Much is done in each, not one step.</summary>
public sealed class FrameShare
{
    private const double Milliseconds = 10;

    private long _start = Stopwatch.GetTimestamp();

    /// <summary>Goes on at once while the frame has time left, else in the next one.</summary>
    public async ValueTask Breathe()
    {
        if (Stopwatch.GetElapsedTime(_start).TotalMilliseconds < Milliseconds)
            return;

        await Frames.Next();
        _start = Stopwatch.GetTimestamp();
    }
}
