using System.Globalization;
using System.Runtime.CompilerServices;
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

/// <summary>The message of a debug entry, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogDebugHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Debug, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>The message of an ordinary entry, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogLogHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Log, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>The message of a warning, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogWarningHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Warning, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>The message of an error, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogErrorHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Error, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>The message of an error that was dealt with, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogHandledErrorHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.HandledError, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>The message of a critical error, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogCriticalHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Critical, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}

/// <summary>Keeps one text builder per thread, so that logging leaves little garbage.</summary>
internal static class LogBuilders
{
    public const int BuilderInitialCapacity = 512;
    private const int BuilderMaxRetainCapacity = 4096;

    [ThreadStatic]
    private static StringBuilder? _cachedBuilder;

    public static StringBuilder RentBuilder(int minCapacity = BuilderInitialCapacity)
    {
        var builder = _cachedBuilder;
        _cachedBuilder = null;
        if (builder == null)
            return new StringBuilder(Math.Max(minCapacity, BuilderInitialCapacity));

        builder.EnsureCapacity(minCapacity);
        return builder;
    }

    public static void ReturnBuilder(StringBuilder builder)
    {
        if (builder.Capacity <= BuilderMaxRetainCapacity)
            _cachedBuilder = builder.Clear();
    }
}
