/*
 * Filters log entries by level and channel and hands those that pass to the sink of the current
 * scope. That scope belongs to the program, or to a test that has called Listen, and holds the
 * sink, level and channels that the properties read and change. Debug, Log, LogWarning and
 * LogHandledError go through Dispatch, which adds the calling line and colours; LogError and
 * Critical go through WriteError without them, and LogException writes straight to the sink.
 * Interpolated messages arrive as handlers that have already checked the level, and yield null if
 * it was filtered out.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;

namespace Foundation.Logging;

/// <summary>The log of the game. It can be used from any thread.</summary>
/// <remarks>
/// Everything below an error, and handled errors, is compiled in only where ENABLE_LOGS is defined: in debug builds, and in
/// others with <c>-p:EnableLogsInPlayerBuilds=true</c>.
/// </remarks>
public static class LoggingSystem
{
    /// <summary>
    /// Calls to methods marked with it vanish, arguments and all, where the calling code is
    /// compiled without the symbol, so no argument may have a side effect that the game needs.
    /// </summary>
    private const string Switch = "ENABLE_LOGS";

    private static readonly LogScope Program = new();
    /// <summary>
    /// Flows into awaited calls and started tasks, but a value set inside an async method is gone
    /// once control returns to its caller.
    /// </summary>
    private static readonly AsyncLocal<LogScope?> Listening = new();

    /// <summary>Entries below this level are dropped.</summary>
    public static LogLevel CurrentLogLevel { get => Scope.Level; set => Scope.Level = value; }

    /// <summary>Entries of other channels are dropped.</summary>
    public static LogChannel ActiveChannels { get => Scope.Channels; set => Scope.Channels = value; }

    /// <summary>Where the entries go.</summary>
    public static ILogSink Sink { get => Scope.Sink; set => Scope.Sink = value; }

    /// <summary>
    /// A test shares one scope object with its tasks, so a level set in one of them holds for the
    /// others too.
    /// </summary>
    private static LogScope Scope => Listening.Value ?? Program;

    /// <summary>
    /// From here on, the caller and the tasks it starts log to a recorder of their own, with its own level and channels. So tests that run
    /// in parallel don't see each other's entries.
    /// </summary>
    public static LogRecorder Listen()
    {
        var recorder = new LogRecorder();
        // The new scope starts at Warning with all channels, whatever the program has set. A
        // second call replaces it, and the first recorder hears no more from this caller.
        Listening.Value = new LogScope { Sink = recorder };
        return recorder;
    }

    /// <summary>Takes level and channels from the settings in a folder of content, if there are any.</summary>
    public static void ConfigureLogging(string folder)
    {
        var path = Path.Combine(folder, LoggingSettings.ResourcePath + ".json");
        if (!File.Exists(path))
            return;

        try
        {
            // A property missing from the JSON gets the default of LoggingSettings, not the value
            // in force: with only DefaultLogLevel 1, the channels go back to All. A file that
            // holds just null changes nothing.
            if (JsonConvert.DeserializeObject<LoggingSettings>(File.ReadAllText(path)) is { } settings)
                (CurrentLogLevel, ActiveChannels) = (settings.DefaultLogLevel, settings.DefaultActiveChannels);
        }
        catch (JsonException failure)
        {
            // Parsing fails before anything is assigned, so level and channels stay as they were.
            // An IOException from reading the file goes on to the caller.
            LogError($"The log keeps its usual settings, '{path}' can't be read: {failure.Message}", LogChannel.Initialization);
        }
    }

    /// <summary>
    /// One shared bit is enough: Data | UI (18) passes while only UI (16) is active, but None never
    /// passes. Levels compare by number, so a current level of HandledError (4) drops Error (3).
    /// </summary>
    public static bool IsEnabled(LogLevel level, LogChannel channel = LogChannel.General) =>
        level >= CurrentLogLevel && (channel & ActiveChannels) != 0;

    [Conditional(Switch)]
    public static void Debug(
        string? message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        Dispatch(LogLevel.Debug, channel, message, context, memberName, sourceFilePath, sourceLineNumber);

    /// <summary>
    /// The handler checks the level before the placeholders are evaluated: at Warning (2), Debug
    /// (0) skips them and yields null. It doesn't know the channel, so a message for an inactive
    /// one is still put together, then dropped in Dispatch.
    /// </summary>
    [Conditional(Switch)]
    public static void Debug(
        LogDebugHandler message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        DispatchHandler(LogLevel.Debug, channel, message.GetResultOrNull(), context, memberName, sourceFilePath, sourceLineNumber);

    [Conditional(Switch)]
    public static void Log(
        string? message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        Dispatch(LogLevel.Log, channel, message, context, memberName, sourceFilePath, sourceLineNumber);

    [Conditional(Switch)]
    public static void Log(
        LogLogHandler message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        DispatchHandler(LogLevel.Log, channel, message.GetResultOrNull(), context, memberName, sourceFilePath, sourceLineNumber);

    [Conditional(Switch)]
    public static void LogWarning(
        string? message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        Dispatch(LogLevel.Warning, channel, message, context, memberName, sourceFilePath, sourceLineNumber);

    [Conditional(Switch)]
    public static void LogWarning(
        LogWarningHandler message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        DispatchHandler(LogLevel.Warning, channel, message.GetResultOrNull(), context, memberName, sourceFilePath, sourceLineNumber);

    /// <summary>Something went wrong and was put right on the spot.</summary>
    [Conditional(Switch)]
    public static void LogHandledError(
        string? message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        Dispatch(LogLevel.HandledError, channel, message, context, memberName, sourceFilePath, sourceLineNumber);

    /// <inheritdoc cref="LogHandledError(string?, LogChannel, object?, string, string, int)"/>
    [Conditional(Switch)]
    public static void LogHandledError(
        LogHandledErrorHandler message, LogChannel channel = LogChannel.General, object? context = null,
        [CallerMemberName] string memberName = "",
        [CallerFilePath] string sourceFilePath = "",
        [CallerLineNumber] int sourceLineNumber = 0) =>
        DispatchHandler(LogLevel.HandledError, channel, message.GetResultOrNull(), context, memberName, sourceFilePath, sourceLineNumber);

    public static void LogError(string? message, LogChannel channel = LogChannel.General, object? context = null) =>
        WriteError(LogLevel.Error, message, channel, context);

    public static void LogError(LogErrorHandler message, LogChannel channel = LogChannel.General, object? context = null)
    {
        // Null means filtered out by level; an empty message isn't null and can still be written.
        if (message.GetResultOrNull() is { } text)
            WriteError(LogLevel.Error, text, channel, context);
    }

    public static void Critical(string? message, LogChannel channel = LogChannel.General, object? context = null) =>
        WriteError(LogLevel.Critical, message, channel, context);

    public static void Critical(LogCriticalHandler message, LogChannel channel = LogChannel.General, object? context = null)
    {
        if (message.GetResultOrNull() is { } text)
            WriteError(LogLevel.Critical, text, channel, context);
    }

    /// <summary>Logs a failure with its stack, whatever level is set.</summary>
    public static void LogException(Exception? exception, LogChannel channel = LogChannel.General, object? context = null)
    {
        // The level is ignored, but the channel still counts. TextLog writes an exception with the
        // same text only once.
        if (exception != null && (channel & ActiveChannels) != 0)
            Sink.Write(new LogEntry(LogSeverity.Exception, exception.ToString(), context, exception));
    }

    private static void WriteError(LogLevel level, string? message, LogChannel channel, object? context)
    {
        // Unlike in Dispatch, a null message leaves the entry's text empty.
        if (IsEnabled(level, channel))
            Sink.Write(new LogEntry(LogSeverity.Error, message ?? "", context));
    }

    private static void DispatchHandler(
        LogLevel level,
        LogChannel channel,
        string? message,
        object? context,
        string memberName,
        string sourceFilePath,
        int sourceLineNumber)
    {
        // Passed on, a null could be logged as if it were a message, if the level was lowered
        // after the handler checked it.
        if (message != null)
            Dispatch(level, channel, message, context, memberName, sourceFilePath, sourceLineNumber);
    }

    private static void Dispatch(
        LogLevel level,
        LogChannel channel,
        string? message,
        object? context,
        string memberName,
        string sourceFilePath,
        int sourceLineNumber)
    {
        if (!IsEnabled(level, channel))
            return;

        // HandledError ends up as Error too, so LogRecorder lists it among its Errors.
        var severity = level switch
        {
            LogLevel.Debug or LogLevel.Log => LogSeverity.Information,
            LogLevel.Warning => LogSeverity.Warning,
            _ => LogSeverity.Error,
        };
        message ??= "<null>";
        var source = RichLogText.Source(memberName, sourceFilePath, sourceLineNumber);
        Sink.Write(new LogEntry(severity, RichLogText.Write(level, channel, message, source), $"{message} [{source}]", context));
    }
}
