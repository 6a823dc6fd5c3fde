using System.Diagnostics;
using Engine.Display;
using Foundation.Time;

namespace Desktop;

/// <summary>Spreads the frames evenly, and lets the processor rest in between.</summary>
internal sealed class FramePace(ScreenSettings settings, Surface surface, FrameTasks tasks)
{
    private long _last = Stopwatch.GetTimestamp();
    private long _next = Stopwatch.GetTimestamp();

    /// <summary>Whether this frame came before its time, for something that was awaited. It leaves the others where they are.</summary>
    private bool _isEarly;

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
            (_next, _isEarly) = (Stopwatch.GetTimestamp(), false);
            return;
        }

        var length = Stopwatch.Frequency / Math.Max(settings.TargetFrameRate, 1);
        var now = Stopwatch.GetTimestamp();

        if (!_isEarly)
            _next = Math.Max(_next + length, now);

        var milliseconds = (int)((_next - now) * 1000 / Stopwatch.Frequency);
        _isEarly = milliseconds > 0 && tasks.Sleep(milliseconds);
    }
}
