namespace Foundation.Logging;

/// <summary>The kinds of entries that whoever shows or keeps the log can tell apart.</summary>
public enum LogSeverity
{
    Information,
    Warning,
    Error,
    Exception,
}
