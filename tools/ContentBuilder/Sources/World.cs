using System.Globalization;
using System.Text.RegularExpressions;
using Game.Configuration.Keys;

namespace ContentBuilder.Sources;

/// <summary>All countries, put together from the public numbers and the hand-written sheets.</summary>
public static partial class World
{
    public static IReadOnlyList<Country> Read(string sources)
    {
        var sheets = CountrySheet.ReadAll(Path.Combine(sources, "countries"));
        var scenes = SceneSheet.ReadAll(sources);
        var countries =
            File.ReadLines(Path.Combine(sources, "world.csv")).Skip(1).Select(row => Read(row.Split(','), sheets, scenes)).ToList();

        if (sheets.Keys.Except(countries.Select(country => country.Name)).FirstOrDefault() is { } stranger)
            throw new InvalidDataException($"'{stranger}' in {sheets[stranger].File} does not stand in world.csv.");

        return countries;
    }

    private static Country Read(string[] row, Dictionary<string, CountrySheet> sheets, Dictionary<string, SceneSheet> scenes)
    {
        var name = row[0];

        if (!sheets.TryGetValue(name, out var sheet))
            throw new InvalidDataException($"Nobody has described '{name}': add it to a file in content/sources/countries.");

        var stem = Stem(name);
        var population = int.Parse(row[4], CultureInfo.InvariantCulture);
        var gdp = double.Parse(row[5], CultureInfo.InvariantCulture);
        var area = double.Parse(row[6], CultureInfo.InvariantCulture);
        var income = sheet.Find("income") is { } text ? double.Parse(text, CultureInfo.InvariantCulture) : BaseIncome(population, gdp);

        return new Country
        {
            Key = stem + "_country",
            Name = name,
            ShortName = sheet.Find("called") ?? name,
            NameInText = sheet.Find("article") is { } article ? $"{article} {sheet.Find("called") ?? name}" : null,
            Flag = "flags/" + row[1].ToLowerInvariant(),
            Continent = row[2],
            Subregion = row[3],
            Population = population,
            GdpMillions = gdp,
            Area = area,
            BaseIncome = income,
            Character = sheet.Find("character") is { } character
                ? Enum.Parse<Character>(character, ignoreCase: true)
                : CharacterOf(income, population, area),
            Welcome = sheet.Get("welcome"),
            Description = sheet.Description.Length > 0
                ? sheet.Description
                : throw new InvalidDataException($"'{name}' in {sheet.File} has no description."),
            Goods = ReadGoods(sheet),
            Labels = [.. sheet.Words("labels")],
            Leaders = [.. CountrySheet.LeaderKinds.Select((kind, number) => ReadLeader(sheet, stem, kind, number))],
            Scene = scenes.GetValueOrDefault(stem) ?? throw new InvalidDataException($"'{name}' needs a line for '{stem}' in scenes.txt."),
            Event = sheet.Find("event") is { } call ? ReadEvent(sheet, call) : null,
        };
    }

    private static (string Name, string Description, string Icon) ReadEvent(CountrySheet sheet, string text) =>
        text.Split(" | ") is [var title, var story, var icon]
            ? (title, story, icon)
            : throw new InvalidDataException(
                $"The event '{text}' in {sheet.File} needs a title, a text and an icon, with ' | ' between them.");

    private static string Stem(string name) =>
        string.Join('_', name.ToLowerInvariant().Split([' ', '-'], StringSplitOptions.RemoveEmptyEntries));

    private const double MostOfPoor = 2;

    /// <summary>
    /// The base income of a poor country with so many people. It also says how strong the country is: only the small ones are an easy first
    /// conquest.
    /// </summary>
    private static readonly (int People, double Income)[] Poor = [(24_000_000, 2.6), (12_000_000, 2.1), (0, 1.8)];

    /// <summary>
    /// A quarter depends on the wealth per head, the rest on the size of the whole economy, so that tiny rich countries stay weak.
    /// </summary>
    private static double BaseIncome(int population, double gdpMillions)
    {
        var perHead = Share(gdpMillions * 1_000_000 / Math.Max(population, 1), 1_200, 62_000);
        var whole = Share(gdpMillions, 3_500, 9_000_000);

        // The power keeps the upper half of the scale for the few rich and large countries.
        var income = Math.Round(1 + 4 * Math.Pow(0.25 * perHead + 0.75 * whole, 1.5), 1);
        return Array.Find(Poor, poor => population >= poor.People) is { } poor && income <= MostOfPoor ? poor.Income : income;
    }

    /// <summary>Where a value lies between two others, on a scale on which each doubling counts the same.</summary>
    private static double Share(double value, double least, double most) =>
        Math.Clamp(Math.Log(Math.Max(value, least) / least) / Math.Log(most / least), 0, 1);

    private static Character CharacterOf(double income, int population, double area)
    {
        var density = population / Math.Max(area, 1);

        return (income, density) switch
        {
            (>= 3, < 40) => Character.Soldier,
            (< 2, < 30) => Character.Calm,
            (_, > 150) => Character.Preacher,
            _ when population > 40_000_000 => Character.Soldier,
            (>= 2.6, _) => Character.Preacher,
            _ => Character.Calm,
        };
    }

    private static List<Good> ReadGoods(CountrySheet sheet)
    {
        List<Good> goods = [.. sheet.Words("goods").Select(ReadGood)];

        if (goods.DistinctBy(good => good.Resource).Count() != goods.Count)
            throw new InvalidDataException($"'{sheet.Name}' in {sheet.File} names a resource twice: one trade for each is enough.");

        return goods;
    }

    /// <summary>"food/wine" is food that comes from vineyards, plain "steel" comes from steelworks.</summary>
    private static Good ReadGood(string text)
    {
        var slash = text.IndexOf('/');
        var resource = slash < 0 ? text : text[..slash];

        if (!ResourceKeys.All.Contains(resource))
            throw new InvalidDataException($"'{resource}' is no strategic resource.");

        return new Good(resource, (slash < 0 ? resource : text[(slash + 1)..]) + "_industry");
    }

    private static Leader ReadLeader(CountrySheet sheet, string stem, string kind, int number)
    {
        var parts = sheet.Get(kind).Split('|', StringSplitOptions.TrimEntries);
        var comma = parts[0].IndexOf(", ", StringComparison.Ordinal);

        if (parts.Length != 4 || comma < 0)
            throw new InvalidDataException(
                $"The {kind} leader of '{sheet.Name}' in {sheet.File} needs 'Name, nickname | slogan | characteristic | story'.");

        return new Leader(
            $"{stem}_leader_{number}_leader",
            number,
            IsWoman(sheet, parts[3], number),
            parts[0][..comma],
            parts[0][(comma + 2)..],
            parts[1],
            parts[2],
            parts[3],
            sheet.Words("things")[number]);
    }

    /// <summary>
    /// Decided by the first "she" or "he" in the story. Where there is neither, the sheet says it, or else the general is a man.
    /// </summary>
    private static bool IsWoman(CountrySheet sheet, string story, int number) =>
        sheet.Find("faces") is { } faces ? faces.Split(' ')[number] == "w"
        : Pronoun().Match(story) is { Success: true } pronoun
            ? pronoun.Value.StartsWith("s", StringComparison.OrdinalIgnoreCase)
                || pronoun.Value.StartsWith("her", StringComparison.OrdinalIgnoreCase)
        : number != 1;

    [GeneratedRegex(@"\b(she|her|hers|herself|he|his|him|himself)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Pronoun();
}
