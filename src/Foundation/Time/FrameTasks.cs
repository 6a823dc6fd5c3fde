using System.Collections.Concurrent;
using System.Threading.Tasks.Sources;
using Foundation.Logging;

namespace Foundation.Time;

/// <summary>Lets plain <c>async</c> code live on the main thread: whatever it awaited, it goes on in a frame.</summary>
public sealed class FrameTasks(Clock clock) : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    private readonly ManualResetEventSlim _hasPosted = new(initialState: false, spinCount: 0);
    private readonly Stack<FrameWait> _spare = new();
    private List<FrameWait> _waits = [];
    private List<FrameWait> _checked = [];

    /// <summary>The tasks of the game whose main thread this is.</summary>
    public static FrameTasks Here => Current as FrameTasks
        ?? throw new InvalidOperationException("Only the main thread of a game can wait for its frames. Enter its MainLoop first.");

    public override void Post(SendOrPostCallback d, object? state)
    {
        _posted.Enqueue((d, state));
        _hasPosted.Set();
    }

    /// <summary>
    /// Lets the main thread sleep between two frames. Awaited work wakes it at once: a scene awaits many things, one after the other, and
    /// half a frame for each would add up to a visible delay.
    /// </summary>
    /// <returns>Whether it was woken up.</returns>
    public bool Sleep(int milliseconds)
    {
#pragma warning disable RS0030 // The one place where the main thread may stand still.
        return _hasPosted.Wait(milliseconds);
#pragma warning restore RS0030
    }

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
        _hasPosted.Reset();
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

/// <summary>One wait for a frame, a time or a condition. Reused, since some routines wait in every frame.</summary>
internal sealed class FrameWait(Stack<FrameWait> spare) : IValueTaskSource
{
    internal enum Kind
    {
        NextFrame,
        GameTime,
        RealTime,
        Condition,
    }

    private ManualResetValueTaskSourceCore<bool> _core;
    private Kind _kind;
    private double _until;
    private Func<bool>? _condition;
    private CancellationToken _token;

    internal ValueTask Begin(Kind kind, double until, Func<bool>? condition, CancellationToken token)
    {
        _kind = kind;
        _until = until;
        _condition = condition;
        _token = token;
        return new ValueTask(this, _core.Version);
    }

    internal bool TryEnd(Clock clock)
    {
        if (_token.IsCancellationRequested)
        {
            _core.SetException(new OperationCanceledException(_token));
            return true;
        }

        try
        {
            if (!IsDue(clock))
                return false;
        }
        catch (Exception error)
        {
            _core.SetException(error);
            return true;
        }

        _core.SetResult(true);
        return true;
    }

    private bool IsDue(Clock clock) => _kind switch
    {
        Kind.GameTime => clock.Time >= _until,
        Kind.RealTime => clock.RealTime >= _until,
        Kind.Condition => _condition!(),
        _ => true,
    };

    public void GetResult(short token)
    {
        try
        {
            _core.GetResult(token);
        }
        finally
        {
            _core.Reset();
            _condition = null;
            _token = default;
            spare.Push(this);
        }
    }

    public ValueTaskSourceStatus GetStatus(short token) => _core.GetStatus(token);

    public void OnCompleted(Action<object?> continuation, object? state, short token, ValueTaskSourceOnCompletedFlags flags) =>
        // The drain runs on the main thread already: going on at once, and not one frame later, keeps the order of waits.
        _core.OnCompleted(continuation, state, token, flags & ~ValueTaskSourceOnCompletedFlags.UseSchedulingContext);
}
