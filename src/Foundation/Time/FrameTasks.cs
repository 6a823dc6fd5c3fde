using System.Collections.Concurrent;
using Foundation.Logging;

namespace Foundation.Time;

/// <summary>Lets plain <c>async</c> code live on the main thread: whatever it awaited, it goes on in a frame.</summary>
public sealed class FrameTasks(Clock clock) : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    private readonly Stack<FrameWait> _spare = new();
    private List<FrameWait> _waits = [];
    private List<FrameWait> _checked = [];

    /// <summary>The tasks of the game whose main thread this is.</summary>
    public static FrameTasks Here => Current as FrameTasks
        ?? throw new InvalidOperationException("Only the main thread of a game can wait for its frames. Enter its MainLoop first.");

    public override void Post(SendOrPostCallback d, object? state) => _posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Current != this)
            throw new InvalidOperationException("A worker never waits for the main thread. Post the work, or await it.");

        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal ValueTask Wait(FrameWait.Kind kind, double until, Func<bool>? condition, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return ValueTask.FromCanceled(token);

        var wait = _spare.TryPop(out var spare) ? spare : new FrameWait(_spare);
        _waits.Add(wait);
        return wait.Begin(kind, until, condition, token);
    }

    internal ValueTask GameDelay(double seconds, CancellationToken token) =>
        Wait(FrameWait.Kind.GameTime, clock.Time + Math.Max(seconds, 0), null, token);

    internal ValueTask RealDelay(double seconds, CancellationToken token) =>
        Wait(FrameWait.Kind.RealTime, clock.RealTime + Math.Max(seconds, 0), null, token);

    /// <summary>Resumes what waited for this frame. What starts to wait meanwhile is asked in the next one.</summary>
    internal void Drain()
    {
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var work); left--)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception error)
            {
                LoggingSystem.LogException(error);
            }
        }

        (_waits, _checked) = (_checked, _waits);
        foreach (var wait in _checked)
        {
            if (!wait.TryEnd(clock))
                _waits.Add(wait);
        }

        _checked.Clear();
    }
}
