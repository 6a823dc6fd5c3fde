namespace ContentBuilder.Sets;

/// <summary>The colours in which players are painted on the map.</summary>
public static class ColourSets
{
    // The first is chosen when a new game opens. They stay clear of the sea's blue and of each other.
    private static readonly string[] ToChoose =
    [
        "#D9A441", "#C8443C", "#3F8F5B", "#7A5BB5", "#D96C2C", "#2F9C95", "#B5477F", "#8AA83A", "#5D74C9", "#A0643C", "#E0C35A", "#8C3B4A",
    ];

    public static void Build(Catalogue catalogue)
    {
        catalogue.Output.DataSet("PlayerSelectColorsSettings.json", new { PlayerColors = ToChoose.Select(Entry) });
        catalogue.Output.DataSet("GameColorsSettings.json", new { PlayerColors = ToChoose.Concat(Others()).Distinct().Select(Entry) });
    }

    private static object Entry(string hex) => new { Hex = hex };

    /// <summary>Muted colours for all the computer players, so that the human player's own colour stands out.</summary>
    private static IEnumerable<string> Others()
    {
        // Steps of the golden angle keep colours that follow each other far apart.
        for (var i = 0; i < 180; i++)
            yield return Hex(i * 137.508 % 360, 0.24 + 0.08 * (i % 4), 0.42 + 0.06 * (i / 4 % 5));
    }

    private static string Hex(double hue, double saturation, double lightness)
    {
        var chroma = (1 - Math.Abs(2 * lightness - 1)) * saturation;
        return $"#{Channel(0):X2}{Channel(8):X2}{Channel(4):X2}";

        int Channel(double offset)
        {
            var position = (offset + hue / 30) % 12;
            return (int)Math.Round(255 * (lightness - chroma / 2 * Math.Clamp(Math.Min(position - 3, 9 - position), -1, 1)));
        }
    }
}
