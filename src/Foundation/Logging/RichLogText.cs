using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Foundation.Logging;

/// <summary>Dresses an entry of the log in the colours of its level and channel and the line of code it comes from.</summary>
public static class RichLogText
{
    // Where a mask holds several channels, the first one here gives the colour.
    private static readonly (LogChannel Channel, string Color)[] ChannelColors =
    [
        (LogChannel.Initialization, LogColor.Green),
        (LogChannel.GameService, LogColor.Blue),
        (LogChannel.UI, LogColor.Purple),
        (LogChannel.MapView, LogColor.Orange),
        (LogChannel.Data, LogColor.Teal),
        (LogChannel.ThirdPartyService, LogColor.Navy),
        (LogChannel.Tutorial, LogColor.Lime),
        (LogChannel.Audio, LogColor.Lavender),
        (LogChannel.General, LogColor.Brown),
    ];

    /// <summary>The line of code that an entry comes from.</summary>
    internal static string Source(string memberName, string sourceFilePath, int sourceLineNumber) =>
        string.Create(CultureInfo.InvariantCulture, $"{memberName} ({FileName(sourceFilePath)}:{sourceLineNumber})");

    internal static string Write(LogLevel level, LogChannel channel, string message, string source)
    {
        var levelColor = GetLevelColor(level);
        var channelColor = GetChannelColor(channel);
        var (open, close) = level switch
        {
            LogLevel.Debug => ("<i>", "</i>"),
            LogLevel.HandledError => ("<b><i>", "</i></b>"),
            _ => ("<b>", "</b>"),
        };

        var builder = LogBuilders.RentBuilder();
        try
        {
            return builder
                .Append($"<b><color={LogColor.Cyan}>[LOG]</color></b> ")
                .Append($" <b><color={levelColor}>[{level}]</color></b>")
                .Append($" <b><color={levelColor}>{message}</color></b>")
                .Append($"  <b><color={channelColor}>[{channel}]</color></b>")
                .Append($"  <b><color={channelColor}>{message}</color></b>\n")
                .Append($"<color={levelColor}>{open}{message}{close}</color>\n")
                .Append($"<color={levelColor}>↳ {source}</color>")
                .ToString();
        }
        finally
        {
            LogBuilders.ReturnBuilder(builder);
        }
    }

    /// <summary>Appends the calls that led here, the nearest first, without those of the log itself.</summary>
    public static void AppendStackTrace(StringBuilder builder, string color)
    {
        foreach (var frame in new StackTrace(skipFrames: 1, fNeedFileInfo: true).GetFrames())
        {
            if (frame.GetMethod() is not { } method || method.DeclaringType == typeof(LoggingSystem))
                continue;

            var file = frame.GetFileName() is { } path ? FileName(path) : "unknown";
            builder.Append(CultureInfo.InvariantCulture,
                $"\n<color={color}>↳ {method.DeclaringType?.Name ?? "Unknown"}.{method.Name} ({file}:{frame.GetFileLineNumber()})</color>");
        }
    }

    // The path is the one of the machine that built the game, so both kinds of slashes occur on any system.
    private static string FileName(string path) => path.Length == 0 ? "?" : path[(path.LastIndexOfAny(['/', '\\']) + 1)..];

    private static string GetLevelColor(LogLevel level) => level switch
    {
        LogLevel.Debug => LogColor.Grey,
        LogLevel.Warning => LogColor.Yellow,
        LogLevel.Error or LogLevel.Critical => LogColor.Red,
        LogLevel.HandledError => LogColor.Magenta,
        _ => LogColor.White,
    };

    private static string GetChannelColor(LogChannel channel)
    {
        foreach (var (known, color) in ChannelColors)
        {
            if ((channel & known) != 0)
                return color;
        }

        return LogColor.Cyan;
    }
}

/// <summary>The colours that tell levels and channels apart in the log.</summary>
public static class LogColor
{
    public const string Red = "#E6194B";
    public const string Yellow = "#FFE119";
    public const string Magenta = "#F032E6";
    public const string White = "#FFFFFF";
    public const string Grey = "#9E9E9E";
    public const string Cyan = "#42D4F4";
    public const string Green = "#3CB44B";
    public const string Blue = "#4363D8";
    public const string Orange = "#F58231";
    public const string Purple = "#911EB4";
    public const string Lime = "#BFEF45";
    public const string Navy = "#000075";
    public const string Teal = "#469990";
    public const string Lavender = "#E6BEFF";
    public const string Brown = "#9A6324";
}
