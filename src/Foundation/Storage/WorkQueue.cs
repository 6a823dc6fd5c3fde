namespace Foundation.Storage;

/// <summary>Does work on worker threads, one piece after the other, in the order it was asked for. A failure stops only itself.</summary>
public sealed class WorkQueue
{
    private readonly Lock _lock = new();
    private Task _last = Task.CompletedTask;

    /// <summary>Queues the work and returns at once.</summary>
    public Task<T> Run<T>(Func<T> work, CancellationToken token = default)
    {
        lock (_lock)
        {
            var task = RunAfter(_last, work, token);

            // A finished task would otherwise keep what it wrote in memory, such as a copy of the whole world.
            _last = task.ContinueWith(
                static _ => { }, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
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

    /// <summary>Cancelled work still waits for its turn, so that the work after it doesn't begin too early.</summary>
    private static Task<T> RunAfter<T>(Task previous, Func<T> work, CancellationToken token) =>
        previous.ContinueWith(
            static (_, work) => ((Func<T>)work!)(), work, token, TaskContinuationOptions.LazyCancellation, TaskScheduler.Default);
}
