using Foundation.Logging;
using Foundation.Storage;
using Newtonsoft.Json;

namespace Foundation.Texts;

/// <inheritdoc cref="ILanguages"/>
public sealed class Languages : ILanguages
{
    /// <summary>Under this term each language says what it calls itself.</summary>
    public const string NameTerm = "language_name";

    private const string Preference = "language";
    private const string First = "en";

    private readonly string _folder;
    private readonly IPreferences? _preferences;
    private readonly Dictionary<string, Dictionary<string, string>> _tables = [];

    public Languages(IPreferences? preferences = null)
        : this(ContentFolder.File("texts"), preferences)
    {
    }

    /// <param name="folder">Holds one file for each language, such as "en.json": a flat list of terms and texts.</param>
    public Languages(string folder, IPreferences? preferences = null)
    {
        _folder = folder;
        _preferences = preferences;
        All = [.. Directory.EnumerateFiles(folder, "*.json")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .OrderBy(language => language != First)
            .ThenBy(language => language, StringComparer.Ordinal)];
        if (All.Count == 0)
            throw new FileNotFoundException($"No language lies in {folder}. Install the game again.");

        var chosen = preferences?.GetString(Preference) ?? "";
        Current = All.Contains(chosen) ? chosen : All[0];
    }

    public event Action? OnChanged;

    public IReadOnlyList<string> All { get; }

    public string Current
    {
        get;
        set
        {
            if (field == value || !All.Contains(value))
                return;

            var isChoice = field != null;
            field = value;
            if (!isChoice)
                return;

            _preferences?.SetString(Preference, value);
            OnChanged?.Invoke();
        }
    }

    public string NameOf(string language) => TableOf(language).GetValueOrDefault(NameTerm, language);

    public string? Find(string term) =>
        TableOf(Current).GetValueOrDefault(term) ?? (Current == All[0] ? null : TableOf(All[0]).GetValueOrDefault(term));

    private Dictionary<string, string> TableOf(string language)
    {
        if (_tables.TryGetValue(language, out var table))
            return table;

        var file = Path.Combine(_folder, language + ".json");
        try
        {
            table = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file));
        }
        catch (Exception failure) when (failure is IOException or JsonException)
        {
            LoggingSystem.LogError($"The texts in '{file}' can't be read: {failure.Message}");
        }

        return _tables[language] = table ?? [];
    }
}
