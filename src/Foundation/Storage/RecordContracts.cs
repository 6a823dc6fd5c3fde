using System.Collections;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>Knows how each record is laid out in a file.</summary>
/// <remarks>
/// A start reads hundreds of record types once each, and the library searches every type and member for twenty kinds of attributes
/// and converters. So plain records, lists and values are described here; of attributes they may have <see cref="JsonIgnoreAttribute"/>
/// and a name in <see cref="JsonPropertyAttribute"/>. The library sees to everything else.
/// </remarks>
internal sealed class RecordContracts : DefaultContractResolver
{
    public static readonly RecordContracts Shared = new();

    protected override JsonContract CreateContract(Type objectType) => objectType switch
    {
        _ when objectType.IsPrimitive || objectType.IsEnum || objectType == typeof(string) => new JsonPrimitiveContract(objectType),
        _ when IsList(objectType) => CreateArrayContract(objectType),
        _ when IsRecord(objectType) => CreateRecordContract(objectType),
        _ => base.CreateContract(objectType),
    };

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = IsList(objectType)
            ? new JsonArrayContract(objectType) { DefaultCreator = () => Activator.CreateInstance(objectType)! }
            : base.CreateArrayContract(objectType);
        contract.ItemTypeNameHandling ??= NamesFor(contract.CollectionItemType);
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        contract.ItemTypeNameHandling ??= NamesFor(contract.DictionaryValueType);
        return contract;
    }

    private static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    private static bool IsRecord(Type type) =>
        !type.IsValueType
        && type != typeof(object)
        && !typeof(IEnumerable).IsAssignableFrom(type)
        && (type.IsAbstract || type.GetConstructor(Type.EmptyTypes) != null)
        && !type.IsDefined(typeof(JsonConverterAttribute));

    private static JsonObjectContract CreateRecordContract(Type type)
    {
        var contract = new JsonObjectContract(type) { MemberSerialization = MemberSerialization.OptOut };

        // A file names the type that stands behind it, and the members are those of that type.
        if (type.IsAbstract)
            return contract;

        contract.DefaultCreator = () => Activator.CreateInstance(type)!;

        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            Add(contract, field, field.FieldType, new ReflectionValueProvider(field), isReadable: true, !field.IsInitOnly);

        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.GetIndexParameters().Length == 0)
                Add(contract, property, property.PropertyType, new RecordMember(property), property.GetMethod is { IsPublic: true }, property.SetMethod is { IsPublic: true });

        return contract;
    }

    private static void Add(JsonObjectContract contract, MemberInfo member, Type type, IValueProvider values, bool isReadable, bool isWritable)
    {
        var name = member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? member.Name;

        // A member that hides one of the base class comes first, and it alone counts.
        if (contract.Properties.Contains(name))
            return;

        contract.Properties.Add(new JsonProperty
        {
            PropertyName = name,
            UnderlyingName = member.Name,
            DeclaringType = member.DeclaringType,
            PropertyType = type,
            ValueProvider = values,
            Readable = isReadable,
            Writable = isWritable,
            Ignored = member.IsDefined(typeof(JsonIgnoreAttribute)),
            TypeNameHandling = NamesFor(type),
        });
    }

    // A list is read back from its declared type alone. Only the records in it need names.
    private static TypeNameHandling? NamesFor(Type? type) =>
        type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type) ? TypeNameHandling.None : null;
}
