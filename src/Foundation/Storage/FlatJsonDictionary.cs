using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Newtonsoft.Json;

namespace Foundation.Storage;

/// <summary>Small values by name, read and written as one flat JSON object.</summary>
public sealed class FlatJsonDictionary : IDictionary<string, object?>
{
    private readonly Dictionary<string, object?> _dictionary = [];

    public object? this[string key]
    {
        get => _dictionary[key];
        set => _dictionary[key] = value;
    }

    public ICollection<string> Keys => _dictionary.Keys;
    public ICollection<object?> Values => _dictionary.Values;
    public int Count => _dictionary.Count;
    public bool IsReadOnly => false;

    private ICollection<KeyValuePair<string, object?>> Pairs => _dictionary;

    public void Add(string key, object? value) => _dictionary.Add(key, value);
    public void Add(KeyValuePair<string, object?> item) => Pairs.Add(item);
    public void Clear() => _dictionary.Clear();
    public bool Contains(KeyValuePair<string, object?> item) => Pairs.Contains(item);
    public bool ContainsKey(string key) => _dictionary.ContainsKey(key);
    public void CopyTo(KeyValuePair<string, object?>[] array, int arrayIndex) => Pairs.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => _dictionary.GetEnumerator();
    public bool Remove(string key) => _dictionary.Remove(key);
    public bool Remove(KeyValuePair<string, object?> item) => Pairs.Remove(item);
    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value) => _dictionary.TryGetValue(key, out value);
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <returns>Null for an empty file.</returns>
    public static FlatJsonDictionary? Read(Stream stream)
    {
        if (stream.Length == 0)
            return null;

        var values = new FlatJsonDictionary();
        values.Load(new StreamReader(stream, GameJson.Utf8));
        return values;
    }

    /// <summary>Replaces the content by the values of a JSON text, whatever their nesting, and closes the reader.</summary>
    public void Load(TextReader textReader)
    {
        Clear();
        using var source = textReader;
        var text = textReader.ReadToEnd();
        if (text.Length == 0)
            return;

        using var jsonReader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var propertyName = "";
        var isWhole = false;
        while (jsonReader.Read())
        {
            ParseToken(jsonReader, ref propertyName);
            isWhole = jsonReader is { TokenType: JsonToken.EndObject, Depth: 0 };
        }

        // The reader accepts a text that is cut off, and skips zero bytes, which a crash can leave in a file. So both are checked here.
        if (!isWhole || text.Contains('\0'))
            throw new JsonReaderException("The text is not whole.");
    }

    /// <summary>Writes the content as one compact object and closes the writer.</summary>
    public void Save(TextWriter textWriter)
    {
        using var jsonWriter = new JsonTextWriter(textWriter);
        jsonWriter.WriteStartObject();
        foreach (var (key, value) in _dictionary)
        {
            jsonWriter.WritePropertyName(key);
            jsonWriter.WriteValue(value);
        }

        jsonWriter.WriteEndObject();
    }

    /// <summary>The value as the type it was stored with: a whole number, a float, a text or bytes.</summary>
    /// <exception cref="KeyNotFoundException">There is no such value.</exception>
    /// <exception cref="InvalidCastException">The value is of another type.</exception>
    public T? Get<T>(string key)
    {
        // JSON only has long integers. Bytes and infinite numbers are stored as texts.
        object? value = (_dictionary[key], default(T)) switch
        {
            (long number and >= int.MinValue and <= int.MaxValue, int) => (int)number,
            (double number, float) => (float)number,
            (int number, float) => (float)number,
            (long number, float) => (float)number,
            (string text, float) when IsEndless(text, out var number) => number,
            (string text, null) when typeof(T) == typeof(byte[]) => Convert.FromBase64String(text),
            var (other, _) => other,
        };

        return value switch
        {
            T wanted => wanted,
            null when default(T) is null => default,
            _ => throw new InvalidCastException($"'{key}' holds {value?.GetType().Name ?? "nothing"}, not {typeof(T).Name}."),
        };
    }

    private static bool IsEndless(string text, out float number) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out number) && !float.IsFinite(number);

    private void ParseToken(JsonTextReader jsonReader, ref string propertyName)
    {
        if (jsonReader.TokenType == JsonToken.PropertyName)
            propertyName = (string)jsonReader.Value!;
        else if (jsonReader.TokenType is JsonToken.Integer or JsonToken.Float or JsonToken.String or JsonToken.Bytes)
            _dictionary[propertyName] = jsonReader.Value;
    }
}
