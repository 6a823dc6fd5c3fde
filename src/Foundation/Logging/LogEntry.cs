namespace Foundation.Logging;

/// <summary>One entry on its way to the <see cref="ILogSink"/>.</summary>
/// <param name="Text">May hold the tags b, i and color.</param>
/// <param name="Line">The same on one line, for readers without colours.</param>
/// <param name="Context">The thing in the game that the entry is about.</param>
public sealed record LogEntry(LogSeverity Severity, string Text, string Line, object? Context = null, Exception? Exception = null)
{
    public LogEntry(LogSeverity severity, string text, object? context = null, Exception? exception = null)
        : this(severity, text, text, context, exception) { }

    /// <summary>An unexpected failure.</summary>
    public bool IsError => Severity >= LogSeverity.Error;
}

/// <summary>The kinds of entries that an <see cref="ILogSink"/> can tell apart.</summary>
public enum LogSeverity
{
    Information,
    Warning,
    Error,
    Exception,
}
