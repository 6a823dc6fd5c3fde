using System.Diagnostics;
using Engine.Display;

namespace Desktop;

/// <summary>Gives each frame its time, so that the game neither hurries nor keeps the processor busy for nothing.</summary>
internal sealed class FramePace(ScreenSettings settings, Surface surface)
{
    private long _last = Stopwatch.GetTimestamp();
    private long _next = Stopwatch.GetTimestamp();

    /// <summary>Real seconds since the last question.</summary>
    public double Passed()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        return passed;
    }

    /// <param name="hasShown">Whether the frame brought a new picture to the screen.</param>
    public void Rest(bool hasShown)
    {
        if (hasShown && surface.WaitsForScreen)
        {
            _next = Stopwatch.GetTimestamp();
            return;
        }

        var length = Stopwatch.Frequency / Math.Max(settings.TargetFrameRate, 1);
        var now = Stopwatch.GetTimestamp();
        _next = Math.Max(_next + length, now);
        var milliseconds = (int)((_next - now) * 1000 / Stopwatch.Frequency);
        if (milliseconds <= 0)
            return;

#pragma warning disable RS0030 // The one place where the main thread may sleep: between two frames.
        Thread.Sleep(milliseconds);
#pragma warning restore RS0030
    }
}
