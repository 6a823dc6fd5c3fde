using System.Runtime.CompilerServices;

namespace Foundation.Logging;

/// <summary>The message of an ordinary entry, put together only while such entries are wanted.</summary>
[InterpolatedStringHandler]
public ref struct LogLogHandler(int literalLength, int formattedCount, out bool shouldAppend)
{
    private LogMessage _message = new(LogLevel.Log, literalLength, formattedCount, out shouldAppend);

    public readonly void AppendLiteral(string text) => _message.AppendLiteral(text);
    public readonly void AppendFormatted<T>(T value, string? format = null) => _message.AppendFormatted(value, format);
    public string? GetResultOrNull() => _message.GetResultOrNull();
}
