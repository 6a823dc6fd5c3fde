namespace Foundation.Logging;

/// <summary>What the log takes in from the start of the program.</summary>
public sealed record LoggingSettings
{
    public const string ResourcePath = "LoggingSettings";

    public LogLevel DefaultLogLevel { get; init; } = LogLevel.Warning;
    public LogChannel DefaultActiveChannels { get; init; } = LogChannel.All;
}
