using Foundation.Logging;

namespace Foundation.Time;

public static class TaskExtensions
{
    /// <summary>For a task that isn't awaited: its failure is logged, its cancellation isn't.</summary>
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
}
