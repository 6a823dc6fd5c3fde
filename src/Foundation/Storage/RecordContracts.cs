using System.Collections;
using System.Reflection;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>Knows how each record is laid out in a file.</summary>
/// <remarks>
/// Plain reflection in place of the library's compiled accessors: a start reads hundreds of record types once each, and compiling
/// takes four times as long as reading them.
/// </remarks>
internal sealed class RecordContracts : DefaultContractResolver
{
    public static readonly RecordContracts Shared = new();

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);

        property.TypeNameHandling ??= NamesFor(property.PropertyType);
        return property;
    }

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = base.CreateArrayContract(objectType);
        contract.ItemTypeNameHandling ??= NamesFor(contract.CollectionItemType);
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = base.CreateDictionaryContract(objectType);
        contract.ItemTypeNameHandling ??= NamesFor(contract.DictionaryValueType);
        return contract;
    }

    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        if (!IsPlain(objectType))
            return base.CreateObjectContract(objectType);

        var contract = new JsonObjectContract(objectType)
        {
            MemberSerialization = MemberSerialization.OptOut,
            DefaultCreator = () => Activator.CreateInstance(objectType)!,
        };
        foreach (var property in CreateProperties(objectType, MemberSerialization.OptOut))
            contract.Properties.Add(property);

        return contract;
    }

    // A list is read back from its declared type alone. Only the records in it need names.
    private static TypeNameHandling? NamesFor(Type? type) =>
        type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type) ? TypeNameHandling.None : null;

    private static bool IsPlain(Type type) =>
        type is { IsClass: true, IsAbstract: false }
        && type.GetConstructor(Type.EmptyTypes) != null
        && !type.IsDefined(typeof(JsonContainerAttribute), inherit: true)
        && !type.IsDefined(typeof(DataContractAttribute), inherit: true)
        && !type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Any(HearsOfReading)
        && !type.GetConstructors().Any(constructor => constructor.IsDefined(typeof(JsonConstructorAttribute)));

    private static bool HearsOfReading(MethodInfo method) =>
        !method.IsSpecialName
        && (method.IsDefined(typeof(OnDeserializedAttribute)) || method.IsDefined(typeof(OnDeserializingAttribute))
            || method.IsDefined(typeof(OnSerializedAttribute)) || method.IsDefined(typeof(OnSerializingAttribute)));
}
