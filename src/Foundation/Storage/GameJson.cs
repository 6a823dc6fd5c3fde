using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>Turns records into the text of saves and data files and back. Safe to use from any thread.</summary>
/// <remarks>
/// Public fields and properties go by their names, and only members that can be set from outside are read back. Members that a file
/// doesn't know keep their defaults. A null where a record never has one makes the file a broken one.
/// </remarks>
/// <param name="types">All types that a file may name.</param>
/// <param name="emptyKeepsDefault">A null in a file counts as a missing member. So a list in data made by hand is never missing.</param>
public sealed class GameJson(RecordTypes types, bool emptyKeepsDefault = false)
{
    // Each reader and writer takes one. Larger ones would count as long-lived memory, which costs a start many slow collections.
    private const int BufferSize = 16384;
    private const int MaxDepth = 256;

    /// <summary>UTF-8 without a byte order mark.</summary>
    public static readonly Encoding Utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);

    private readonly JsonSerializer _serializer =
        CreateSerializer(types, RecordContracts.Shared, emptyKeepsDefault ? NullValueHandling.Ignore : NullValueHandling.Include);

    /// <summary>
    /// The same, but a null where a record never has one is accepted, and the member keeps its default. For files that couldn't be read
    /// otherwise.
    /// </summary>
    public GameJson Forgiving() => new(types, emptyKeepsDefault: true);

    /// <summary>The record as one line of text.</summary>
    public string Write(object? record)
    {
        var text = new StringWriter(CultureInfo.InvariantCulture);
        Write(text, record);
        return text.ToString();
    }

    /// <summary>Leaves the writer open.</summary>
    public void Write(TextWriter writer, object? record, Formatting formatting = Formatting.None)
    {
        using var json = new JsonTextWriter(writer) { CloseOutput = false, Formatting = formatting };
        _serializer.Serialize(json, record);
    }

    /// <summary>Leaves the stream open.</summary>
    public void Write(Stream stream, object? record)
    {
        using var writer = new StreamWriter(stream, Utf8, BufferSize, leaveOpen: true);
        Write(writer, record);
    }

    /// <summary>For files that players open themselves: indented, and with the mark by which editors know UTF-8.</summary>
    public void WriteForPlayers(Stream stream, object? record)
    {
        using var writer = new StreamWriter(stream, Encoding.UTF8, BufferSize, leaveOpen: true);
        Write(writer, record, Formatting.Indented);
    }

    /// <exception cref="JsonException">The text is broken, or names a type that isn't in the table.</exception>
    public T? Read<T>(string text) => (T?)Read(text, typeof(T));

    /// <inheritdoc cref="Read{T}(string)"/>
    public object? Read(string text, Type type) => Read(new StringReader(text), type);

    /// <summary>Leaves the stream open.</summary>
    /// <inheritdoc cref="Read{T}(string)"/>
    public T? Read<T>(Stream stream) => (T?)Read(stream, typeof(T));

    /// <inheritdoc cref="Read{T}(Stream)"/>
    public object? Read(Stream stream, Type type)
    {
        using var reader = new StreamReader(stream, Utf8, detectEncodingFromByteOrderMarks: true, BufferSize, leaveOpen: true);
        return Read(reader, type);
    }

    /// <summary>Throws when the text is cut off or holds zero bytes after a crash. Reading alone may accept both.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text is broken.</exception>
    public static void Check(string text)
    {
        using var document = System.Text.Json.JsonDocument.Parse(text, new() { MaxDepth = MaxDepth });
    }

    /// <summary>A copy that shares nothing with the record, of the same type.</summary>
    public static T DeepCopy<T>(T record)
    {
        if (record == null)
            return record;

        var serializer = CreateSerializer(new CopiedTypes(), RecordContracts.ForCopies, NullValueHandling.Include);
        var text = new StringWriter(CultureInfo.InvariantCulture);
        serializer.Serialize(text, record);
        using var json = new JsonTextReader(new StringReader(text.ToString()));
        return (T)serializer.Deserialize(json, record.GetType())!;
    }

    /// <summary>Learns the layout of these records, of all in them and of all in the table, before they are needed.</summary>
    public void WarmUp(params IEnumerable<Type> records)
    {
        var waiting = new Stack<Type>([.. types.Types, .. records]);
        var known = new HashSet<Type>(waiting);
        while (waiting.TryPop(out var type))
        {
            foreach (var part in PartsOf(RecordContracts.Shared.ResolveContract(type)))
            {
                if (part != null && known.Add(part))
                    waiting.Push(part);
            }
        }
    }

    private object? Read(TextReader reader, Type type)
    {
        using var json = new JsonTextReader(reader) { CloseInput = false };
        try
        {
            return _serializer.Deserialize(json, type);
        }
        catch (Exception failure) when (failure is not (JsonException or IOException))
        {
            // The library stumbles over some texts, such as a type name that is null.
            throw new JsonSerializationException($"{json.Path} can't be read: {failure.Message}", failure);
        }
    }

    private static IEnumerable<Type?> PartsOf(JsonContract contract) => contract switch
    {
        JsonObjectContract record => record.Properties.Where(property => !property.Ignored).Select(property => property.PropertyType),
        JsonDictionaryContract dictionary => [dictionary.DictionaryValueType],
        JsonArrayContract list => [list.CollectionItemType],
        _ => [],
    };

    private static JsonSerializer CreateSerializer(ISerializationBinder binder, RecordContracts contracts, NullValueHandling nulls) => new()
    {
        NullValueHandling = nulls,
        ContractResolver = contracts,
        SerializationBinder = binder,
        TypeNameHandling = TypeNameHandling.Auto,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        // Two different records may be equal; only a record inside itself is a loop.
        EqualityComparer = ReferenceEqualityComparer.Instance,
        // A text that looks like a date stays the text it is.
        DateParseHandling = DateParseHandling.None,
        // Otherwise lists would be read on top of the defaults of a new record.
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        FloatFormatHandling = FloatFormatHandling.String,
        // Text behind the record's end is a sign of a broken file.
        CheckAdditionalContent = true,
        MaxDepth = MaxDepth,
        Culture = CultureInfo.InvariantCulture,
    };
}

/// <summary>Names the types met while one record is copied, so that the copy needs no table and can make nothing else.</summary>
internal sealed class CopiedTypes : ISerializationBinder
{
    private readonly List<Type> _types = [];

    public Type BindToType(string? assemblyName, string typeName) => _types[int.Parse(typeName, CultureInfo.InvariantCulture)];

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        var index = _types.IndexOf(serializedType);
        if (index < 0)
        {
            index = _types.Count;
            _types.Add(serializedType);
        }

        assemblyName = null;
        typeName = index.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>A record that copies itself in plain code, so that a worker can write the copy while the game goes on.</summary>
public interface ISnapshot
{
    /// <summary>A copy that shares nothing that can still change.</summary>
    object TakeSnapshot();
}
