using System.Globalization;
using Foundation.Logging;

namespace Toolbox.Logging;

/// <summary>Shows a value in the log while something is being looked for, whatever level is set.</summary>
public static class DebugExtensions
{
    public static void DebugThisValue<T>(this T value) => Write($"{value}");

    public static void DebugThisValue<T>(this T value, int key) => Write($"Key: {key}, Value: {value}");

    public static void DebugThisValue<T>(this T value, string key) => Write($"Key: {key}, Value: {value}");

    private static void Write(FormattableString text) =>
        LoggingSystem.Sink.Write(new LogEntry(LogSeverity.Information, text.ToString(CultureInfo.InvariantCulture)));
}
