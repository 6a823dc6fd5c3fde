using System.Globalization;
using Newtonsoft.Json;

namespace Foundation.Values;

/// <summary>Keeps a value in JSON as the short text that it is written as in code and data.</summary>
internal sealed class TextValueConverter<T> : JsonConverter where T : IParsable<T>
{
    public override bool CanConvert(Type objectType) => objectType == typeof(T);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue(value?.ToString());

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;

        if (reader.Value is string text && T.TryParse(text, CultureInfo.InvariantCulture, out var value))
            return value;

        throw new JsonSerializationException($"'{reader.Value}' at {reader.Path} is no {typeof(T).Name}");
    }
}
