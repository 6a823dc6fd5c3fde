namespace Foundation.Logging;

/// <summary>Where entries go and which are wanted: once for the program, and once for each test that listens.</summary>
internal sealed class LogScope
{
    public ILogSink Sink { get; set; } = new TextLog(Console.Error);
    public LogLevel Level { get; set; } = LogLevel.Warning;
    public LogChannel Channels { get; set; } = LogChannel.All;
}
