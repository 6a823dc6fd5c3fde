using Foundation.Logging;

namespace Foundation.Time;

/// <summary>Events whose handlers return tasks: raising one can be awaited until all of them are done.</summary>
public static class AwaitedEvents
{
    /// <summary>Starts every handler, then waits for all together. One that fails is logged and stops no other.</summary>
    /// <param name="call">Tells a handler what happened: <c>OnBuilt.WaitForAll(handler => handler(country, building))</c>.</param>
    public static async Task WaitForAll<T>(this T? handlers, Func<T, Task> call)
        where T : Delegate
    {
        var answers = new List<Task>();
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            answers.Add(Ask(handler, call));

        await Task.WhenAll(answers);
    }

    private static async Task Ask<T>(T handler, Func<T, Task> call)
    {
        try
        {
            await call(handler);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure);
        }
    }
}
