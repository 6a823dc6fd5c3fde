using System.Globalization;
using System.Text;

namespace Foundation.Logging;

/// <summary>Puts a message with placeholders together, and does nothing while its level is filtered out.</summary>
internal ref struct LogMessage
{
    // A guess at the length of a number or key that fills a placeholder.
    private const int PlaceholderLength = 11;

    private StringBuilder? _builder;

    public LogMessage(LogLevel level, int literalLength, int formattedCount, out bool shouldAppend)
    {
        shouldAppend = LoggingSystem.CurrentLogLevel <= level;
        _builder = shouldAppend ? LogBuilders.RentBuilder(literalLength + PlaceholderLength * formattedCount) : null;
    }

    public readonly void AppendLiteral(string text) => _builder?.Append(text);

    public readonly void AppendFormatted<T>(T value, string? format)
    {
        if (_builder == null)
            return;

        // The builder's own handler formats numbers in place, without a text for each.
        var inner = new StringBuilder.AppendInterpolatedStringHandler(0, 1, _builder, CultureInfo.InvariantCulture);
        inner.AppendFormatted(value, format);
    }

    public string? GetResultOrNull()
    {
        if (_builder == null)
            return null;

        var text = _builder.ToString();
        LogBuilders.ReturnBuilder(_builder);
        _builder = null;
        return text;
    }
}
