using System.Threading.Tasks.Sources;

namespace Foundation.Time;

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
