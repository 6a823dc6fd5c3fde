using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.Texts;

namespace Game.Configuration.Checks;

/// <summary>Looks for mistakes in one file of the content.</summary>
public abstract class ContentCheck
{
    private readonly List<ContentFinding> _findings = [];

    protected ShippedContent Content { get; private set; } = null!;

    /// <summary>The file that findings belong to.</summary>
    protected abstract string FileName { get; }

    /// <summary>Runs all checks. New ones are found by themselves.</summary>
    public static IReadOnlyList<ContentFinding> RunAll(ShippedContent content) =>
    [
        .. typeof(ContentCheck).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ContentCheck)) && !type.IsAbstract)
            .OrderBy(type => type.FullName)
            .SelectMany(type => ((ContentCheck)Activator.CreateInstance(type)!).Run(content)),
    ];

    public IReadOnlyList<ContentFinding> Run(ShippedContent content)
    {
        Content = content;
        _findings.Clear();

        try
        {
            Check();
        }
        catch (InvalidDataException failure)
        {
            Report(FileName, failure.Message);
        }

        return _findings;
    }

    protected abstract void Check();

    protected void Report(string key, string remedy) => _findings.Add(new ContentFinding(FileName, key, remedy));

    protected void Require(bool holds, string key, string remedy)
    {
        if (!holds)
            Report(key, remedy);
    }

    protected void RequireUnique(IEnumerable<string> keys)
    {
        foreach (var key in keys.GroupBy(key => key).Where(group => group.Count() > 1 || group.Key.Length == 0).Select(group => group.Key))
            Report(key, "needs a key of its own, which nothing else in the list has");
    }

    protected void RequireKnown(string owner, string key, IEnumerable<string> known, string place) =>
        Require(known.Contains(key), owner, $"names '{key}', which is not in {place}: correct the key or add it there");

    protected void RequireCountry(string owner, string key) => RequireKnown(owner, key, Content.CountryKeys, "Countries.json");

    protected void RequireResource(string owner, string key) => RequireKnown(owner, key, ResourceKeys.All, "StrategicResourcesData.json");

    protected void RequireText(string owner, string term) => Require(
        Content.EnglishTexts.TryGetValue(term, out var text) && !string.IsNullOrWhiteSpace(text),
        owner,
        $"needs a text: add the term '{term}' to texts/en.json");

    protected void RequireTexts(string category, string key)
    {
        RequireText(key, $"{category}/{key}_name");
        RequireText(key, $"{category}/{key}_description");
    }

    protected void RequirePicture(string key) =>
        Require(Content.Pictures.ContainsKey(key), key, "needs a picture: name one in Assets/Pictures.json");

    /// <summary>A track can be raised only when its levels follow each other without a gap, and its price must never fall.</summary>
    protected void RequireTrack(IUpgradeData? track, string key, int firstLevel)
    {
        if (track == null || track.UpgradesLevels.Count == 0)
        {
            Report(key, "needs an upgrade track with levels");
            return;
        }

        Require(track.Key == key, track.Key, $"has to be called '{key}'");
        RequireLevels(track.Key, [.. track.UpgradesLevels.Select(level => (level.Level, level.Price))], firstLevel);
        RequireTexts(LocCategory.UPGRADES, track.Key);
        RequirePicture(track.Key);
    }

    protected void RequireLevels(string key, IReadOnlyList<(int Level, float Price)> levels, int firstLevel)
    {
        for (var i = 0; i < levels.Count; i++)
        {
            Require(levels[i].Level == firstLevel + i, key, $"has level {levels[i].Level} where level {firstLevel + i} belongs");
            Require(
                levels[i].Price >= 0 && (i == 0 || levels[i].Price > levels[i - 1].Price),
                key,
                $"sells level {levels[i].Level} cheaper than the one before");
        }
    }
}

/// <summary>A mistake in the content: where it is, and how to correct it.</summary>
public sealed record ContentFinding(string File, string Key, string Remedy)
{
    public override string ToString() => $"{File}: '{Key}' {Remedy}";
}
