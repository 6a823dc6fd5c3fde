using Game.World.Effects;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Toolbox.World;

/// <summary>Reads and writes effects that name their kind in a plain member "Type", as data made by hand may do.</summary>
public sealed class EffectDataConverter : JsonConverter
{
    private const string TypeName = "Type";

    /// <summary>The only types that a file can name.</summary>
    private static readonly Dictionary<string, Type> Types = new()
    {
        [nameof(EffectData)] = typeof(EffectData),
        [nameof(ModificatorsEffectData)] = typeof(ModificatorsEffectData),
    };

    public override bool CanConvert(Type objectType) => typeof(IEffectData).IsAssignableFrom(objectType);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is null)
        {
            writer.WriteNull();
            return;
        }

        var effect = JObject.FromObject(value, WithoutThis(serializer));
        effect[TypeName] = value.GetType().Name;
        effect.WriteTo(writer);
    }

    /// <exception cref="InvalidOperationException">The effect doesn't name its kind.</exception>
    /// <exception cref="NotSupportedException">There is no such kind.</exception>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;

        var effect = JObject.Load(reader);
        if (effect[TypeName] is not JValue { Value: string name })
            throw new InvalidOperationException("Unable to determine the effect type");

        return Types.TryGetValue(name, out var type)
            ? effect.ToObject(type, WithoutThis(serializer))
            : throw new NotSupportedException("Unsupported effect type: " + name);
    }

    // Otherwise the effect would ask this converter again, without end.
    private static JsonSerializer WithoutThis(JsonSerializer serializer)
    {
        var plain = new JsonSerializer { ContractResolver = serializer.ContractResolver, Culture = serializer.Culture };
        foreach (var converter in serializer.Converters.Where(converter => converter is not EffectDataConverter))
            plain.Converters.Add(converter);

        return plain;
    }
}
