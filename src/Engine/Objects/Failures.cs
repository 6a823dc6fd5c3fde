using Foundation.Logging;

namespace Engine.Objects;

/// <summary>Says in the log which object failed, since the trace of an error names only its class.</summary>
internal static class Failures
{
    internal static void Log(Exception error, Component component, object step)
    {
        LoggingSystem.LogError($"[{component.GetType().Name}] failed on '{component.Owner.PathName}' ({step}).");
        LoggingSystem.LogException(error);
    }
}
