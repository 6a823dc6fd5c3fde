using System.Collections.Concurrent;

namespace Foundation.Logging;

/// <summary>Remembers what was logged, for whoever wants to know afterwards whether all went well.</summary>
public sealed class LogRecorder : ILogSink
{
    private readonly ConcurrentQueue<LogEntry> _entries = [];

    public IReadOnlyCollection<LogEntry> Entries => _entries;
    public IEnumerable<LogEntry> Errors => _entries.Where(entry => entry.IsError);

    public void Write(LogEntry entry) => _entries.Enqueue(entry);
}
