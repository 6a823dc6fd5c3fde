namespace Foundation.Logging;

/// <summary>Shows or keeps the log; hears entries from any thread.</summary>
public interface ILogSink
{
    void Write(LogEntry entry);
}
