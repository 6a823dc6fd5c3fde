// The low levels are compiled into these tests in every build.
#define ENABLE_LOGS
using System.Text;
using Foundation.Logging;

namespace Foundation.Tests.Logging;

public sealed class LoggingSystemTests
{
    private readonly LogRecorder _log = LoggingSystem.Listen();

    [Fact]
    public void Only_what_matters_is_logged_at_first()
    {
        LoggingSystem.Debug("a");
        LoggingSystem.Log($"b{1}");
        LoggingSystem.LogWarning("c");
        LoggingSystem.LogError($"d{0.5}");
        LoggingSystem.Critical("e");

        Assert.Equal([LogSeverity.Warning, LogSeverity.Error, LogSeverity.Error], _log.Entries.Select(entry => entry.Severity));
        Assert.Equal(["d0.5", "e"], _log.Errors.Select(entry => entry.Text));
    }

    [Fact]
    public void A_warning_shows_its_channel_and_where_it_comes_from()
    {
        LoggingSystem.LogWarning("no wind", LogChannel.UI | LogChannel.General, this, "Sail", "/home/me/Ship.cs", 7);

        var entry = Assert.Single(_log.Entries);
        Assert.Same(this, entry.Context);
        Assert.Equal(
            "<b><color=#42D4F4>[LOG]</color></b>  <b><color=#FFE119>[Warning]</color></b> <b><color=#FFE119>no wind</color></b>" +
            "  <b><color=#911EB4>[General, UI]</color></b>  <b><color=#911EB4>no wind</color></b>\n" +
            "<color=#FFE119><b>no wind</b></color>\n<color=#FFE119>↳ Sail (Ship.cs:7)</color>",
            entry.Text);
    }

    [Fact]
    public void Messages_of_a_filtered_level_are_never_formatted()
    {
        var asked = 0;
        LoggingSystem.Log($"{++asked}");
        LoggingSystem.CurrentLogLevel = LogLevel.Log;
        LoggingSystem.Log($"{++asked}");

        Assert.Equal(1, asked);
        Assert.Single(_log.Entries);
    }

    [Fact]
    public void Closed_channels_are_silent_and_exceptions_pass_every_level()
    {
        LoggingSystem.CurrentLogLevel = LogLevel.Critical + 1;
        LoggingSystem.ActiveChannels = LogChannel.Data;
        var failure = new IOException("full");

        LoggingSystem.Critical("lost", LogChannel.Data);
        LoggingSystem.LogException(failure, LogChannel.Audio);
        LoggingSystem.LogException(null, LogChannel.Data);
        LoggingSystem.LogException(failure, LogChannel.Data);

        Assert.Same(failure, Assert.Single(_log.Entries).Exception);
    }

    [Fact]
    public async Task Each_listener_hears_its_own_game_on_every_thread()
    {
        var others = Task.Run(() =>
        {
            var other = LoggingSystem.Listen();
            LoggingSystem.LogError("theirs");
            return other;
        });
        await Task.Run(() => LoggingSystem.LogError("ours"), TestContext.Current.CancellationToken);

        Assert.Equal("theirs", Assert.Single((await others).Errors).Text);
        Assert.Equal("ours", Assert.Single(_log.Errors).Text);
    }

    [Fact]
    public void The_log_file_is_plain_text_and_the_last_one_is_kept()
    {
        var folder = Directory.CreateTempSubdirectory();
        var path = Path.Combine(folder.FullName, "logs", "Meridian.log");

        TextLog.ToConsoleAndFile(path).Write(new LogEntry(LogSeverity.Error, "<b><color=#FFE119>first</color></b> a<b"));
        TextLog.ToConsoleAndFile(path);

        Assert.EndsWith(" ERROR first a<b\n", File.ReadAllText(path + ".old").ReplaceLineEndings("\n"));
        Assert.Empty(File.ReadAllText(path));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_blocked_console_delays_no_caller_and_gets_the_lines_later()
    {
        using var console = new StuckConsole();
        using (var log = new BackgroundLog(console))
        {
            log.Write(new LogEntry(LogSeverity.Error, "first"));
            log.Write(new LogEntry(LogSeverity.Error, "second"));
            Assert.Empty(console.Lines.Entries);
            console.GoOn.Set();
        }

        Assert.Equal(["first", "second"], console.Lines.Entries.Select(entry => entry.Text));
    }

    [Fact]
    public void What_fails_in_every_frame_stands_in_the_log_once()
    {
        var text = new StringWriter();
        var log = new TextLog(text);

        for (var frame = 0; frame < 3; frame++)
            log.Write(new LogEntry(LogSeverity.Exception, "no money"));
        log.Write(new LogEntry(LogSeverity.Exception, "no soldiers"));

        Assert.Equal(2, text.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries).Length);
    }

    [Fact]
    public void Settings_choose_what_is_logged_and_broken_ones_change_nothing()
    {
        var folder = Directory.CreateTempSubdirectory();
        var path = Path.Combine(folder.FullName, "LoggingSettings.json");

        File.WriteAllText(path, """{ "DefaultLogLevel": "Debug", "DefaultActiveChannels": "UI, Data" }""");
        LoggingSystem.ConfigureLogging(folder.FullName);
        Assert.True(LoggingSystem.IsEnabled(LogLevel.Debug, LogChannel.UI));
        Assert.False(LoggingSystem.IsEnabled(LogLevel.Critical, LogChannel.Audio));

        File.WriteAllText(path, "{");
        LoggingSystem.ConfigureLogging(folder.FullName);
        Assert.True(LoggingSystem.IsEnabled(LogLevel.Debug, LogChannel.UI));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_report_names_the_calls_that_led_to_it()
    {
        var report = new StringBuilder();

        RichLogText.AppendStackTrace(report, LogColor.Red);

        Assert.StartsWith(
            "\n<color=#E6194B>↳ LoggingSystemTests.A_report_names_the_calls_that_led_to_it (LoggingSystemTests.cs:", report.ToString());
    }

    private sealed class StuckConsole : ILogSink, IDisposable
    {
        public LogRecorder Lines { get; } = new();

        public ManualResetEventSlim GoOn { get; } = new();

        public void Write(LogEntry entry)
        {
            GoOn.Wait();
            Lines.Write(entry);
        }

        public void Dispose() => GoOn.Dispose();
    }
}
