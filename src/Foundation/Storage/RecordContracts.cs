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
/// <param name="refusesNull">False for a copy of what is in memory: it is as sound as the record itself.</param>
internal sealed class RecordContracts(bool refusesNull) : DefaultContractResolver
{
    public static readonly RecordContracts Shared = new(refusesNull: true);
    public static readonly RecordContracts ForCopies = new(refusesNull: false);

    protected override JsonContract CreateContract(Type objectType) => objectType switch
    {
        _ when IsPlain(Nullable.GetUnderlyingType(objectType) ?? objectType) => new JsonPrimitiveContract(objectType),
        _ when IsList(objectType) => CreateArrayContract(objectType),
        _ when Is(objectType, typeof(Dictionary<,>)) => CreateDictionaryContract(objectType),
        _ when objectType.GetCustomAttribute<JsonConverterAttribute>() is { ConverterType: var converter } =>
            new JsonObjectContract(objectType) { Converter = (JsonConverter)Activator.CreateInstance(converter)! },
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
        var contract = Is(objectType, typeof(Dictionary<,>))
            ? new JsonDictionaryContract(objectType) { DefaultCreator = () => Activator.CreateInstance(objectType)! }
            : base.CreateDictionaryContract(objectType);
        contract.ItemTypeNameHandling ??= NamesFor(contract.DictionaryValueType);
        return contract;
    }

    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(DateTime) || type == typeof(TimeSpan);

    private static bool IsList(Type type) => Is(type, typeof(List<>)) || Is(type, typeof(HashSet<>));

    private static bool Is(Type type, Type collection) => type.IsGenericType && type.GetGenericTypeDefinition() == collection;

    private static bool IsRecord(Type type) => type.IsValueType
        ? type.Assembly != typeof(int).Assembly
        : type != typeof(object)
            && !typeof(IEnumerable).IsAssignableFrom(type)
            && (type.IsAbstract || type.GetConstructor(Type.EmptyTypes) != null);

    private JsonObjectContract CreateRecordContract(Type type)
    {
        var contract = new JsonObjectContract(type) { MemberSerialization = MemberSerialization.OptOut };

        // A file names the type that stands behind it, and the members are those of that type.
        if (type.IsAbstract)
            return contract;

        contract.DefaultCreator = () => Activator.CreateInstance(type)!;

        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            Add(contract, field, field.FieldType, isReadable: true, !field.IsInitOnly);

        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.Name != "Item" || property.GetIndexParameters().Length == 0)
                Add(
                    contract,
                    property,
                    property.PropertyType,
                    property.GetMethod is { IsPublic: true },
                    property.SetMethod is { IsPublic: true });

        return contract;
    }

    private void Add(JsonObjectContract contract, MemberInfo member, Type type, bool isReadable, bool isWritable)
    {
        // Checking whether an attribute exists is much faster than reading it.
        var name = member.IsDefined(typeof(JsonPropertyAttribute), inherit: false)
            ? member.GetCustomAttribute<JsonPropertyAttribute>()!.PropertyName ?? member.Name
            : member.Name;

        // A member that hides one of the base class comes first, and it alone counts.
        if (contract.Properties.Contains(name))
            return;

        var values = CreateMemberValueProvider(member);
        contract.Properties.Add(new JsonProperty
        {
            PropertyName = name,
            UnderlyingName = member.Name,
            DeclaringType = member.DeclaringType,
            PropertyType = type,
            ValueProvider = refusesNull && !type.IsValueType ? new NonNullMember(member, values) : values,
            Readable = isReadable,
            Writable = isWritable,
            Ignored = member.IsDefined(typeof(JsonIgnoreAttribute), inherit: false),
            TypeNameHandling = NamesFor(type),
        });
    }

    // A list is read back from its declared type alone. Only the records in it need names.
    private static TypeNameHandling? NamesFor(Type? type) =>
        type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type) ? TypeNameHandling.None : null;
}

/// <summary>
/// Keeps null out of members whose type allows none, and out of their lists: a damaged save fails while it is read, and not later in the
/// game.
/// </summary>
internal sealed class NonNullMember(MemberInfo member, IValueProvider values) : IValueProvider
{
    private NullabilityInfo? _nullability;

    public object? GetValue(object target) => values.GetValue(target);

    public void SetValue(object target, object? value)
    {
        // Finding out whether null is allowed takes long, and most members hold none.
        if (HoldsNull(value) && !MayHold(value, _nullability ??= Nullability()))
            throw new JsonSerializationException(
                $"{member.DeclaringType!.Name}.{member.Name} {(value == null ? "is null" : "holds null")}, which it never is.");

        values.SetValue(target, value);
    }

    private static bool HoldsNull(object? value) => value switch
    {
        null => true,
        string => false,
        IDictionary dictionary => HoldsNull(dictionary.Values),
        IEnumerable entries => AnyHoldsNull(entries),
        _ => false,
    };

    private static bool AnyHoldsNull(IEnumerable entries)
    {
        foreach (var entry in entries)
        {
            if (HoldsNull(entry))
                return true;
        }

        return false;
    }

    private static bool MayHold(object? value, NullabilityInfo place) => value switch
    {
        null => place.WriteState != NullabilityState.NotNull,
        string => true,
        IDictionary dictionary => dictionary.Values.Cast<object?>().All(entry => MayHold(entry, place.GenericTypeArguments[^1])),
        IEnumerable entries => entries.Cast<object?>().All(entry => MayHold(entry, place.ElementType ?? place.GenericTypeArguments[0])),
        _ => true,
    };

    private NullabilityInfo Nullability() =>
        member is FieldInfo field ? new NullabilityInfoContext().Create(field) : new NullabilityInfoContext().Create((PropertyInfo)member);
}
