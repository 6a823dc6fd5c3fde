using Foundation.Logging;

namespace Foundation.Time;

public static class TaskExtensions
{
    /// <summary>For a task that nobody awaits: its failure is logged, its cancellation is no news.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            LoggingSystem.LogException(error);
        }
    }

    /// <inheritdoc cref="Forget(Task)"/>
    public static void Forget(this ValueTask task)
    {
        if (!task.IsCompletedSuccessfully)
            task.AsTask().Forget();
    }
}
