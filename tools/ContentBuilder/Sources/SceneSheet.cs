using System.Globalization;
using System.Text.RegularExpressions;

namespace ContentBuilder.Sources;

/// <summary>
/// What stands in a country's picture, as content/sources/scenes.txt tells it: the light with the place of the sun, the height at which a
/// narrow strip shows most, and everything from back to front.
/// </summary>
public sealed partial record SceneSheet(Block Light, int Strip, IReadOnlyList<Block> Blocks)
{
    public const int Width = 1088;
    public const int Height = 612;

    /// <returns>The sheets by the country's name as its key has it, such as "south_africa".</returns>
    public static Dictionary<string, SceneSheet> ReadAll(string sources)
    {
        var file = Path.Combine(sources, "scenes.txt");
        var sheets = new Dictionary<string, SceneSheet>();

        // A scene begins at the margin, and what stands in it follows indented.
        foreach (var scene in Beginning().Split(File.ReadAllText(file)).Skip(1))
        {
            var lines = scene.Split('\n').Where(line => !line.StartsWith('#')).ToList();

            try
            {
                if (lines[0].Split('|', StringSplitOptions.TrimEntries) is not [var country, var light, var strip])
                    throw new FormatException("it needs a line 'country | light and sun | strip'");

                sheets.Add(country, Read(light, strip, string.Join(' ', lines.Skip(1))));
            }
            catch (Exception problem) when (problem is FormatException or ArgumentException)
            {
                throw new InvalidDataException($"'{lines[0]}' in {file} can't be read: {problem.Message}", problem);
            }
        }

        return sheets;
    }

    [GeneratedRegex("^(?=[a-z])", RegexOptions.Multiline)]
    private static partial Regex Beginning();

    private static SceneSheet Read(string light, string strip, string blocks) => new(
        Block.Read(light),
        int.Parse(strip, CultureInfo.InvariantCulture),
        [.. blocks.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Block.Read)]);
}

/// <summary>One thing in a scene, such as "hills:gold 40" or "horse 380 520 1.5": a word, perhaps its kind, and numbers.</summary>
public sealed record Block(string Word, string? Kind, float[] Numbers)
{
    public static readonly Block Empty = new("", null, []);

    /// <returns>The number at this index, or the usual one if the table leaves it out.</returns>
    public float this[int index, float usual] => index < Numbers.Length ? Numbers[index] : usual;

    public static Block Read(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var name = parts[0].Split(':');
        return new Block(name[0], name.Length > 1 ? name[1] : null, [.. parts.Skip(1).Select(number => float.Parse(number,
            CultureInfo.InvariantCulture))]);
    }
}
