using System.Diagnostics.Tracing;

namespace Toolbox.Logging;

/// <summary>Names pieces of work for a profiler that listens to "Meridian". Without one, this costs nothing.</summary>
public static class ProfilerHelper
{
    private static readonly EventSource Source = new("Meridian");

    [ThreadStatic]
    private static Stack<string>? _samples;

    public static void Profile(string name, Action action)
    {
        BeginSample(name);
        try
        {
            action();
        }
        finally
        {
            EndSample();
        }
    }

    public static void BeginSample(string name)
    {
        if (!Source.IsEnabled())
            return;

        (_samples ??= []).Push(name);
        Source.Write(name, new EventSourceOptions { Opcode = EventOpcode.Start });
    }

    /// <summary>Ends the last stretch that this thread has begun.</summary>
    public static void EndSample()
    {
        if (_samples?.TryPop(out var name) == true)
            Source.Write(name, new EventSourceOptions { Opcode = EventOpcode.Stop });
    }
}
