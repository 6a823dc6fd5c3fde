using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>The closed table of record types that a save or a data file may name; no other type is ever made from a file.</summary>
/// <example><code>new RecordTypes("Game").Add("Game.World.Effects.Data", typeof(EffectData), typeof(CountryEffectData))</code></example>
public sealed class RecordTypes(string module) : ISerializationBinder
{
    private readonly Dictionary<string, Type> _types = [];
    private readonly Dictionary<Type, string> _names = [];

    public IReadOnlyCollection<Type> Types => _names.Keys;

    /// <summary>Adds types under a space of names, which files keep even when the classes move.</summary>
    public RecordTypes Add(string nameSpace, params ReadOnlySpan<Type> types)
    {
        foreach (var type in types)
        {
            var name = $"{nameSpace}.{type.Name}";
            if (!_types.TryAdd(name, type) || !_names.TryAdd(type, name))
                throw new ArgumentException($"Record type '{name}' or its class {type} stands in the table already.");
        }

        return this;
    }

    Type ISerializationBinder.BindToType(string? assemblyName, string typeName) =>
        assemblyName == module && _types.TryGetValue(typeName, out var type)
            ? type
            : throw new JsonSerializationException($"Record type '{typeName}, {assemblyName}' is not in the table of record types.");

    void ISerializationBinder.BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        if (!_names.TryGetValue(serializedType, out typeName))
        {
            throw new JsonSerializationException(
                $"{serializedType} can't be told from its base class in a file. Add it to the table of record types.");
        }

        assemblyName = module;
    }
}
