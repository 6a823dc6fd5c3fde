/*
 * Finds English texts that tell the player the same thing about different countries, leaders,
 * events or armies, and keys that another language lacks. Check drives it all: Texts picks one
 * category by the start and end of its keys, WithoutNames reduces each text to its remaining
 * words, and CompareTexts reports those that then coincide. The set of names is built once, from
 * the country and leader names, and serves all categories.
 */
using System.Text.RegularExpressions;
using Game.Configuration.Checks;

namespace Game.Texts;

/// <summary>Checks that no two texts are alike, and that no language lacks one.</summary>
public sealed partial class TextsCheck : ContentCheck
{
    /// <summary>Texts that distinguish people and places: between two of them, only names may be equal.</summary>
    private static readonly string[] Kinds =
    [
        "COUNTRY/|_description",
        "COUNTRY/|_welcomeTitle",
        "LEADER/|_slogan",
        "LEADER/|_story",
        "LEADER/|_description",
        "EVENTS/|_description",
        "TIMEDEVENTS/|_description", "ARMY/|_description",
    ];

    private static readonly string[] PlainTerms =
    [
        "days",
        "colonized",
        "prepare attack against",
        "upgraded",
        "in",
        "self",
        "total Income",
        "NO_SOLDIERS_NOTIFICATION_TEXT",
        "BUG_REPORT_TEXT",
        "BUY_PARENT_SKILL_TOOLTIP", "Start Money", "Base Income Multiplier", "AI Turns", "Influence Multiplier", "Exploration Speed",
        "Exploration Income", "Trade Speed", "Trade Income", "Production Income", "Army Power Multiplier", "Colonized Building Buy Price",
        "Colonized Building Upgrade Price",
        "Colonized Army Buy Price",
        "Colonized Army Upgrade Price",
        "Base Player Income",
        "Base Colonized Income",
    ];

    protected override string FileName => "texts/en.json";

    protected override void Check()
    {
        foreach (var term in PlainTerms)
            RequireText(term, term);

        var names = NamesOfPeopleAndPlaces();
        // The part before the bar is the start of the key and the part after it is the end.
        foreach (var kind in Kinds.Select(kind => kind.Split('|')))
            CompareTexts(Texts(kind[0], kind[1]), text => WithoutNames(text, names));

        // Nearly every word of a nickname is a name, so it is compared as it stands.
        CompareTexts(Texts("LEADER/", "_nickname"), text => text);

        // The comparison runs one way, from the English keys to those of each language listed in
        // languages.json.
        foreach (var language in Content.Read<Dictionary<string, string>>("texts/languages.json").Keys)
            foreach (var term in Content.EnglishTexts.Keys.Except(Content.Read<Dictionary<string, string>>($"texts/{language}.json").Keys))
                Report(term, $"is missing in texts/{language}.json");
    }

    private IEnumerable<KeyValuePair<string, string>> Texts(string category, string suffix) =>
        Content.EnglishTexts.Where(text => text.Key.StartsWith(category) && text.Key.EndsWith(suffix));

    /// <summary>
    /// Files one report per group of equal essences, under the first key and with at most three
    /// others named. Of five alike texts, the fifth is not mentioned.
    /// </summary>
    private void CompareTexts(IEnumerable<KeyValuePair<string, string>> texts, Func<string, string> essence)
    {
        foreach (var alike in texts.GroupBy(text => essence(text.Value), text => text.Key).Where(group => group.Count() > 1))
            Report(alike.First(), $"reads like {string.Join(", ", alike.Skip(1).Take(3))} once the names are gone: write it anew");
    }

    /// <summary>
    /// Names are split into words, so "United Kingdom" would give both words. Lower-case words such
    /// as "of" stay out, or they would vanish from every text.
    /// </summary>
    private HashSet<string> NamesOfPeopleAndPlaces() =>
    [
        .. Content.EnglishTexts
            .Where(text => text.Key.EndsWith("_name") && (text.Key.StartsWith("COUNTRY/") || text.Key.StartsWith("LEADER/")))
            .SelectMany(text => Word().Matches(text.Value).Select(word => word.Value))
            .Where(word => char.IsUpper(word[0])),
    ];

    /// <summary>The rest of a text without capitalised words, except at the beginning of a sentence if the word is no name.</summary>
    private static string WithoutNames(string text, HashSet<string> names)
    {
        var words = new List<string>();
        var isStart = true;
        foreach (Match word in Word().Matches(text))
        {
            // With France as a known name, "France is rich. Its army waits in Paris." becomes "is
            // rich its army waits in": Its opens a sentence and stays, while Paris goes for its
            // capital alone.
            if (!names.Contains(word.Value) && (isStart || !char.IsUpper(word.Value[0])))
                words.Add(word.Value.ToLowerInvariant());

            // A full stop still counts after spaces or closing quotes, but an exclamation or
            // question mark has to follow the word directly.
            isStart = text.AsSpan(word.Index + word.Length).TrimStart(" \"'”").StartsWith(".")
                || text.AsSpan(word.Index + word.Length).StartsWith("!")
                || text.AsSpan(word.Index + word.Length).StartsWith("?");
        }

        return string.Join(' ', words);
    }

    [GeneratedRegex(@"[\p{L}\p{N}'’-]+")]
    private static partial Regex Word();
}
