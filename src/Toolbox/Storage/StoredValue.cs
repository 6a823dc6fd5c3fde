using System.Globalization;
using System.Text;
using Foundation.Storage;

namespace Toolbox.Storage;

/// <summary>Small values as the bytes of a file: numbers and texts as UTF-8, whatever the language of the machine.</summary>
internal static class StoredValue
{
    public static byte[] ToBytes<T>(T value) => value switch
    {
        byte[] bytes => bytes,
        string text => GameJson.Utf8.GetBytes(text),
        IFormattable number => GameJson.Utf8.GetBytes(number.ToString(null, CultureInfo.InvariantCulture)),
        _ => [],
    };

    public static T FromBytes<T>(byte[] bytes)
    {
        object value = default(T) switch
        {
            int => int.Parse(TextOf(bytes), CultureInfo.InvariantCulture),
            float => float.Parse(TextOf(bytes), CultureInfo.InvariantCulture),
            _ when typeof(T) == typeof(byte[]) => bytes,
            _ => TextOf(bytes),
        };

        return (T)value;
    }

    private static string TextOf(byte[] bytes)
    {
        var mark = Encoding.UTF8.Preamble;
        return GameJson.Utf8.GetString(bytes.AsSpan().StartsWith(mark) ? bytes.AsSpan(mark.Length) : bytes);
    }
}
