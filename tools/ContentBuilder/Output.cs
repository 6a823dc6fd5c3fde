using System.Text.Encodings.Web;
using System.Text.Json;

namespace ContentBuilder;

/// <summary>Writes what ships, always with the same bytes for the same sources.</summary>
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

    /// <param name="version">Raise it with every change that must reach players who hold a saved copy.</param>
    public void DataSet(string fileName, int version, object data)
    {
        _versions[Path.GetFileNameWithoutExtension(fileName)] = version;
        Write(Path.Combine("JSON", fileName), data);
    }

    public void Assets(string fileName, object data) => Write(Path.Combine("Assets", fileName), data);

    public void Write(string path, object data)
    {
        var file = Path.Combine(content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, JsonSerializer.Serialize(data, Options) + "\n");
    }
}
