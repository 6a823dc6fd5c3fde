using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ContentBuilder;

/// <summary>Writes the game's data. The same sources give the same bytes, but for the versions of what has changed.</summary>
public sealed class Output(string content)
{
    private static readonly JsonSerializerOptions Options = new()
    {
        WriteIndented = true,
        NewLine = "\n",
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly SortedDictionary<string, int> _versions = new(StringComparer.Ordinal);

    /// <summary>The data sets written so far, with their versions.</summary>
    public IEnumerable<object> Versions => _versions.Select(set => new { Name = set.Key, Version = set.Value });

    /// <summary>
    /// Writes a data set. Its version rises with every change, since players keep the copy they have until a newer one arrives.
    /// </summary>
    /// <remarks>
    /// It is the minute of the change. If it rose by one, two people who change a data set side by side would give it the same version, git
    /// would join both without a word, and who has the copy of one of them would never get the other's part.
    /// </remarks>
    public void DataSet(string fileName, object data)
    {
        var path = Path.Combine("JSON", fileName);
        var file = Path.Combine(content, path);
        var old = File.Exists(file) ? File.ReadAllText(file) : "";
        var version = old.Length > 0 ? JsonNode.Parse(old)!["Version"]!.GetValue<int>() : 1;

        if (old.Length > 0 && Text(WithVersion(data, version)) != old)
            version = Math.Max(version + 1, (int)(TimeProvider.System.GetUtcNow().ToUnixTimeSeconds() / 60));

        _versions[Path.GetFileNameWithoutExtension(fileName)] = version;
        Write(path, WithVersion(data, version));
    }

    public void Assets(string fileName, object data) => Write(Path.Combine("Assets", fileName), data);

    public void Write(string path, object data)
    {
        var file = Path.Combine(content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, Text(data));
    }

    private static string Text(object data) => JsonSerializer.Serialize(data, Options) + "\n";

    private static JsonObject WithVersion(object data, int version)
    {
        var set = new JsonObject { ["Version"] = version };
        foreach (var (name, value) in JsonSerializer.SerializeToNode(data, Options)!.AsObject())
            set[name] = value?.DeepClone();
        return set;
    }
}
