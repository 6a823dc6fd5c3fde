namespace Foundation.Logging;

/// <summary>What the log takes in from the start of the program.</summary>
public sealed record LoggingSettings
{
    public const string ResourcePath = "LoggingSettings";

    public LogLevel DefaultLogLevel { get; init; } = LogLevel.Warning;
    public LogChannel DefaultActiveChannels { get; init; } = LogChannel.All;
}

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

/// <summary>The part of the game that an entry of the log comes from.</summary>
[Flags]
public enum LogChannel
{
    None = 0,
    General = 1,
    Data = 2,
    MapView = 4,
    GameService = 8,
    UI = 16,
    Initialization = 32,
    ThirdPartyService = 64,
    Special = 128,
    Tutorial = 256,
    Audio = 512,
    All = 1023,
}

/// <summary>Where entries go, and which ones: one for the program, and one for each test that reads the log.</summary>
internal sealed class LogScope
{
    /// <summary>The console, as long as no other sink is set. Opened only when it is needed, since that takes time.</summary>
    public ILogSink Sink { get => field ??= new TextLog(Console.Error); set; }

    public LogLevel Level { get; set; } = LogLevel.Warning;
    public LogChannel Channels { get; set; } = LogChannel.All;
}
