using Foundation.Storage;
using Game.NewGame;
using Game.World.Countries;
using Newtonsoft.Json;

namespace Game.Configuration.Checks;

/// <summary>Everything in the content folder as it was written, without the corrections of the game.</summary>
public sealed class ShippedContent(string folder)
{
    private readonly GameJson _json = new(GameRecordTypes.Create());
    private readonly Dictionary<string, object> _records = [];

    private HashSet<string>? _countryKeys;
    private HashSet<string>? _difficultyKeys;

    public string Folder => folder;

    public IReadOnlySet<string> CountryKeys =>
        _countryKeys ??= [.. Read<CountriesSettingsData>("JSON/Countries.json").Countries.Select(country => country.Key)];

    public IReadOnlySet<string> DifficultyKeys => _difficultyKeys ??=
        [.. Read<GameplaySettingsData>("JSON/GameplaySettings.json").GameplayDifficultiesSettings?.Select(difficulty => difficulty.Key)
            ?? []];

    /// <summary>The texts that everything must have.</summary>
    public IReadOnlyDictionary<string, string> EnglishTexts => Read<Dictionary<string, string>>("texts/en.json");

    public IReadOnlyDictionary<string, string> Pictures => Read<Dictionary<string, string>>("Assets/Pictures.json");

    /// <exception cref="InvalidDataException">The file is missing or broken.</exception>
    public T Read<T>(string file) where T : class
    {
        if (_records.TryGetValue(file, out var known))
            return (T)known;

        try
        {
            var record = _json.Read<T>(ReadText(file)) ?? throw new InvalidDataException($"'{file}' is empty.");
            _records[file] = record;
            return record;
        }
        catch (JsonException failure)
        {
            throw new InvalidDataException($"'{file}' can't be read: {failure.Message}", failure);
        }
    }

    public string ReadText(string file)
    {
        var path = Path.Combine(folder, file);
        return File.Exists(path) ? File.ReadAllText(path) : throw new InvalidDataException($"'{file}' is missing.");
    }
}
