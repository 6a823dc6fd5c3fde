using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Foundation.Storage;

namespace Foundation.Logging;

/// <summary>Shows or keeps the log; hears entries from any thread.</summary>
public interface ILogSink
{
    void Write(LogEntry entry);
}

/// <summary>Writes the log as plain lines: to the console, and to a file that a player can send with a bug report.</summary>
public sealed partial class TextLog(params TextWriter[] writers) : ILogSink
{
    private readonly Lock _lock = new();
    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly HashSet<string> _failures = [];

    /// <summary>Logs to the console and to a file; the file of the last run stays beside it as ".old".</summary>
    public static TextLog ToConsoleAndFile(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            if (File.Exists(path))
                File.Move(path, path + ".old", overwrite: true);

            var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            return new TextLog(Console.Error, new StreamWriter(file) { AutoFlush = true });
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            var log = new TextLog(Console.Error);
            log.Write(new LogEntry(LogSeverity.Warning, $"The log file '{path}' can't be written: {failure.Message}"));
            return log;
        }
    }

    public void Write(LogEntry entry)
    {
        var seconds = Stopwatch.GetElapsedTime(_start).TotalSeconds.ToString("0.000", CultureInfo.InvariantCulture);
        var line = $"{seconds} {entry.Severity.ToString().ToUpperInvariant()} {Tags.Replace(entry.Line, "")}";

        lock (_lock)
        {
            // A failure in every frame would fill the disk.
            if (entry.Severity == LogSeverity.Exception && !_failures.Add(entry.Line))
                return;

            foreach (var writer in writers)
                WriteLine(writer, line);
        }
    }

    private static void WriteLine(TextWriter writer, string line)
    {
        try
        {
            writer.WriteLine(line);
        }
        catch (IOException)
        {
            // A full disk or a closed console must not stop the game, and there is no log left to report it.
        }
    }

    [GeneratedRegex("</?(b|i|color)(=#[0-9A-Fa-f]+)?>")]
    private static partial Regex Tags { get; }
}

/// <summary>
/// Writes a log on another thread. A console blocks while text is selected in it, and so does a pipe that isn't read: the game must not
/// wait for them.
/// </summary>
public sealed class BackgroundLog : ILogSink, IDisposable
{
    /// <summary>How long the program waits at its end for the last lines: they tell why it has ended.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly WorkQueue _lines = new();
    private readonly Lazy<ILogSink> _log;

    public BackgroundLog(ILogSink log) => _log = new Lazy<ILogSink>(log);

    /// <param name="open">Opens the log. It is called right away, on the thread that writes the log.</param>
    public BackgroundLog(Func<ILogSink> open)
    {
        _log = new Lazy<ILogSink>(open);
        Queue(() => _ = _log.Value);
    }

    public void Write(LogEntry entry) => Queue(() => _log.Value.Write(entry));

    public void Dispose()
    {
#pragma warning disable RS0030 // The program ends, and waits no longer than this.
        Queue(() => { }).Wait(Patience);
#pragma warning restore RS0030
    }

    private Task Queue(Action work) => _lines.Run(() =>
    {
        work();
        return true;
    });
}

/// <summary>Remembers what was logged, so that a test can check it.</summary>
public sealed class LogRecorder : ILogSink
{
    private readonly ConcurrentQueue<LogEntry> _entries = [];

    public IReadOnlyCollection<LogEntry> Entries => _entries;
    public IEnumerable<LogEntry> Errors => _entries.Where(entry => entry.IsError);

    public void Write(LogEntry entry) => _entries.Enqueue(entry);
}
