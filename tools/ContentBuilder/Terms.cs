using System.Text.Json;

namespace ContentBuilder;

/// <summary>
/// The English term table. Terms that name something in a data set are written from the data;
/// all others (captions, messages) are edited in the table itself and stay as they are.
/// </summary>
public sealed class Terms
{
    private static readonly string[] FromData =
    [
        "ARMY/", "BENEFITS/", "COUNTRY/", "CountryManagers/", "DIFFICULTY/", "EVENTS/", "LEADER/", "POLICIES/", "PRODUCTION/", "QUESTS/",
        "RESOURCES/", "SKILLS/", "STORYLINE/", "TIMEDEVENTS/", "UPGRADE/", "DIPLOMACY/", "DAILY_QUESTS/",
    ];

    private readonly SortedDictionary<string, string> _texts = new(StringComparer.Ordinal);

    public void Add(string category, string key, string text) => Add($"{category}/{key}", text);

    public void Add(string term, string text)
    {
        if (_texts.TryGetValue(term, out var other) && other != text)
            throw new InvalidDataException($"The term '{term}' has two texts: '{other}' and '{text}'.");

        _texts[term] = text;
    }

    public void NameAndDescription(string category, string key, string name, string description)
    {
        Add(category, key + "_name", name);
        Add(category, key + "_description", description);
    }

    public void Write(Output output, string table)
    {
        var edited = File.Exists(table) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(table))! : [];

        foreach (var (term, text) in edited)
            if (!FromData.Any(category => term.StartsWith(category, StringComparison.Ordinal)))
                _texts.TryAdd(term, text);

        output.Write(Path.Combine("texts", "en.json"), _texts);
    }
}
