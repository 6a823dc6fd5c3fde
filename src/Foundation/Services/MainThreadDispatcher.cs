using System.Diagnostics;
using Foundation.Logging;

namespace Foundation.Services;

/// <summary>
/// Work for the main thread, first in, first out over all threads. It never runs inside the call that enqueues it, not even on the
/// main thread: the order in which countries change hands rests on that.
/// </summary>
public sealed class MainThreadDispatcher
{
    private const double BudgetMilliseconds = 5;

    private readonly Queue<Action> _actions = new();

    /// <summary>Whether work was left over, as when a frame's budget was used.</summary>
    public bool HasWork
    {
        get
        {
            lock (_actions)
                return _actions.Count > 0;
        }
    }

    public void Enqueue(Action? action)
    {
        if (action is null)
            return;

        lock (_actions)
            _actions.Enqueue(action);
    }

    /// <returns>A task that ends when the main thread has run the action, or fails as the action did.</returns>
    public Task EnqueueAsync(Action action)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Enqueue(() =>
        {
            try
            {
                action();
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task;
    }

    /// <summary>Runs at least one action, then goes on until the frame's budget is used.</summary>
    public void Drain()
    {
        var start = Stopwatch.GetTimestamp();
        while (TryTake(out var action))
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                LoggingSystem.LogException(error);
            }

            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds >= BudgetMilliseconds)
                return;
        }
    }

    // Taken under the lock, run outside it: an action may wait for a worker that enqueues.
    private bool TryTake(out Action action)
    {
        lock (_actions)
            return _actions.TryDequeue(out action!);
    }
}
