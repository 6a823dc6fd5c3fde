using Foundation.Storage;
using Newtonsoft.Json;

namespace Foundation.Texts;

/// <summary>All texts of the game, found by their terms, in the language that the player has chosen.</summary>
public interface ITermTables
{
    /// <summary>Every text on the screen has to be asked for again.</summary>
    event Action? OnLanguageChanged;

    IReadOnlyList<Language> Languages { get; }

    /// <summary>Remembered for the next start.</summary>
    Language CurrentLanguage { get; set; }

    /// <returns>None when the language has no text for the term.</returns>
    string? GetTranslation(string term);
}

/// <inheritdoc cref="ITermTables"/>
/// <remarks>A folder holds one table for each language, "en.json" for one, and "languages.json" with their names.</remarks>
public sealed class TermTables : ITermTables
{
    private const string Preference = "language";

    private readonly string _folder;
    private IPreferences? _preferences;
    private Language _currentLanguage;
    private Lazy<Dictionary<string, string>> _terms;

    public TermTables(string folder)
    {
        _folder = folder;
        Languages = [.. ReadTable("languages").Select(language => new Language(language.Key, language.Value))];
        _currentLanguage = Languages[0];
        _terms = TableOf(_currentLanguage);
    }

    public event Action? OnLanguageChanged;

    public IReadOnlyList<Language> Languages { get; }

    public Language CurrentLanguage
    {
        get => _currentLanguage;
        set
        {
            if (_currentLanguage == value)
                return;

            _currentLanguage = value;
            _terms = TableOf(value);
            _preferences?.SetString(Preference, value.Code);
            OnLanguageChanged?.Invoke();
        }
    }

    /// <param name="preferences">Where the player's choice is kept; without them every start uses the first language.</param>
    public void Construct(IPreferences? preferences)
    {
        _preferences = preferences;
        var chosen = preferences?.GetString(Preference);
        if (Languages.FirstOrDefault(language => language.Code == chosen) is { } language)
            CurrentLanguage = language;
    }

    public string? GetTranslation(string term) => _terms.Value.GetValueOrDefault(term);

    /// <summary>Reads the texts ahead of their first use.</summary>
    public void Load() => _ = _terms.Value;

    private Lazy<Dictionary<string, string>> TableOf(Language language) => new(() => ReadTable(language.Code));

    private Dictionary<string, string> ReadTable(string name)
    {
        var file = Path.Combine(_folder, name + ".json");
        var terms = new Dictionary<string, string>();

        // Thousands of terms at every start: reading them as a record would take several times as long. A faster library would first have
        // to be loaded, and all data sets wait for the languages.
        try
        {
            using var reader = new JsonTextReader(new StringReader(File.ReadAllText(
                file, GameJson.Utf8))) { DateParseHandling = DateParseHandling.None };
            reader.Read();
            while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
            {
                var term = (string)reader.Value!;
                terms[term] = reader.ReadAsString() ?? "";
            }

            if (reader.TokenType != JsonToken.EndObject)
                throw new JsonReaderException("The text is not whole.");
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException($"'{file}' can't be read: {failure.Message}", failure);
        }

        return terms;
    }
}
