namespace ContentBuilder.Sources;

/// <summary>What a person has written about one country.</summary>
/// <remarks>
/// A sheet begins with "= Name" and goes on with "word: value" lines, one paragraph of description and one line
/// for each leader: "business: Name, nickname | slogan | characteristic | story".
/// </remarks>
public sealed class CountrySheet
{
    public static readonly string[] LeaderKinds = ["business", "military", "religion"];

    private readonly Dictionary<string, string> _values = new(StringComparer.Ordinal);

    private CountrySheet(string name, string file)
    {
        Name = name;
        File = file;
    }

    public string Name { get; }
    public string File { get; }
    public string Description { get; private set; } = "";

    public string? Find(string word) => _values.GetValueOrDefault(word);

    public string Get(string word) =>
        Find(word) ?? throw new InvalidDataException($"'{Name}' in {File} has no line '{word}:'.");

    public string[] Words(string word) => Get(word).Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);

    public static Dictionary<string, CountrySheet> ReadAll(string folder)
    {
        var sheets = new Dictionary<string, CountrySheet>(StringComparer.Ordinal);

        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            CountrySheet? sheet = null;

            foreach (var line in System.IO.File.ReadLines(file)
                .Select(line => line.Trim())
                .Where(line => line.Length > 0 && line[0] != '#'))
            {
                if (line.StartsWith("= ", StringComparison.Ordinal))
                {
                    sheet = new CountrySheet(line[2..], Path.GetFileName(file));

                    if (!sheets.TryAdd(sheet.Name, sheet))
                        throw new InvalidDataException($"'{sheet.Name}' is described twice, the second time in {sheet.File}.");
                }
                else if (sheet == null)
                    throw new InvalidDataException($"{file} has to begin with '= ' and the name of a country.");
                else
                    sheet.Take(line);
            }
        }

        return sheets;
    }

    private void Take(string line)
    {
        var colon = line.IndexOf(':');

        // Only short lower-case words open a value; a colon further on belongs to the prose.
        if (colon is > 0 and < 12 && line.AsSpan(0, colon).IndexOfAnyExceptInRange('a', 'z') < 0)
            _values[line[..colon]] = line[(colon + 1)..].Trim();
        else
            Description = Description.Length == 0 ? line : $"{Description} {line}";
    }
}
