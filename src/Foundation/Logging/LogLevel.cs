namespace Foundation.Logging;

/// <summary>How much an entry of the log matters, in rising order.</summary>
public enum LogLevel
{
    Debug = 0,
    Log = 1,
    Warning = 2,
    Error = 3,
    HandledError = 4,
    Critical = 5,
}
