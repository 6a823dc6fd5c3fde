namespace Foundation.Storage;

/// <summary>Does work on worker threads, one piece after the other, in the order it was asked for. A failure stops only itself.</summary>
public sealed class WorkQueue
{
    private readonly Lock _lock = new();
    private Task _last = Task.CompletedTask;

    /// <summary>Queues the work and answers at once.</summary>
    public Task<T> Run<T>(Func<T> work, CancellationToken token = default)
    {
        lock (_lock)
        {
            var task = RunAfter(_last, work, token);
            _last = task;
            return task;
        }
    }

    /// <summary>Waits for all that was queued before, then does the work on the calling thread.</summary>
    public T RunHere<T>(Func<T> work)
    {
        var done = new TaskCompletionSource();
        Task previous;
        lock (_lock)
        {
            previous = _last;
            _last = done.Task;
        }

        try
        {
#pragma warning disable RS0030 // Queued work is files only and never needs the thread that stands still here.
            previous.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
#pragma warning restore RS0030
            return work();
        }
        finally
        {
            done.SetResult();
        }
    }

    private static async Task<T> RunAfter<T>(Task previous, Func<T> work, CancellationToken token)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.ForceYielding | ConfigureAwaitOptions.SuppressThrowing);
        token.ThrowIfCancellationRequested();
        return work();
    }
}
