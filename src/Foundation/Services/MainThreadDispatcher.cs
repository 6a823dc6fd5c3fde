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

    /// <summary>Actions may enqueue further ones. After so many rounds they count as endless.</summary>
    private const int MostRounds = 100;

    private readonly Queue<Action> _actions = new();

    /// <summary>Whether work was left over, as when a frame's budget was used.</summary>
    public bool HasWork => Count > 0;

    private int Count
    {
        get
        {
            lock (_actions)
                return _actions.Count;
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
        while (TryRun())
        {
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds >= BudgetMilliseconds)
                return;
        }
    }

    /// <summary>Runs all actions and all that follows from them, however long that takes.</summary>
    /// <remarks>
    /// Actions that enqueue further actions without end are cut off after some rounds, and the rest runs in the next frames.
    /// </remarks>
    public void DrainAll()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            var left = Count;
            if (left == 0)
                return;

            for (; left > 0; left--)
                TryRun();
        }
    }

    /// <returns>False when there was nothing to run.</returns>
    private bool TryRun()
    {
        if (!TryTake(out var action))
            return false;

        try
        {
            action();
        }
        catch (Exception error)
        {
            LoggingSystem.LogException(error);
        }

        return true;
    }

    // Taken under the lock, run outside it: an action may wait for a worker that enqueues.
    private bool TryTake(out Action action)
    {
        lock (_actions)
            return _actions.TryDequeue(out action!);
    }
}
