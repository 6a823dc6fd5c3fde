using Engine.Widgets.Texts;

namespace Client.Map;

/// <summary>Breaks a name into the lines that let it stand largest on its land.</summary>
internal static class NameFitting
{
    private const int Measure = 100;
    private const int MostLines = 3;

    public static TextStyle Style(float size) => new()
    {
        Size = size,
        Weight = FontWeight.Bold,
        Spacing = 0.09f,
        LineHeight = 1.15f,
        Capitals = true,
    };

    /// <returns>The name with its breaks, and the height of its letters where width and height are filled.</returns>
    public static (string Lines, float Size) Fit(string name, float width, float height)
    {
        var words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var best = (Lines: name, Size: 0f);
        for (var breaks = 0; breaks < 1 << Math.Min(words.Length - 1, 8); breaks++)
        {
            if (System.Numerics.BitOperations.PopCount((uint)breaks) >= MostLines)
                continue;

            var lines = words[0];
            for (var i = 1; i < words.Length; i++)
                lines += ((breaks >> (i - 1) & 1) != 0 ? "\n" : " ") + words[i];

            using var text = TextLayout.Create(lines, Style(Measure), new TextBox(float.PositiveInfinity, 0, TextAlign.Middle));
            var size = Measure * Math.Min(width / text.Width, height / text.Height);
            if (size > best.Size)
                best = (lines, size);
        }

        return best;
    }
}
