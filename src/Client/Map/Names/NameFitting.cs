using System.Numerics;
using Engine.Widgets.Texts;
using Geography;

namespace Client.Map.Names;

/// <summary>Breaks a name into lines so that its letters can be as large as possible.</summary>
public static class NameFitting
{
    /// <summary>The height of letters in the units of a name, for which its size is given. Its scale makes the size on the screen.</summary>
    public const float LetterHeight = 100;

    private const int MostLines = 3;

    /// <summary>Square units of the map.</summary>
    private const float HugeLand = 250;
    private const float SmallLand = 16;

    /// <summary>Extra room between letters, as a share of their height.</summary>
    public const float UsualSpacing = 0.09f;

    /// <summary>The letters of huge countries, such as India, stand farther apart, and those of small ones close together.</summary>
    public static float SpacingOn(MapCountry country) => country.MainRegion.Area switch
    {
        > HugeLand => 0.2f,
        < SmallLand => 0.03f,
        _ => UsualSpacing,
    };

    public static TextStyle Style(float size, float spacing = UsualSpacing) => new()
    {
        Size = size,
        Weight = FontWeight.Bold,
        Spacing = spacing,
        LineHeight = 1.15f,
        Capitals = true,
    };

    /// <returns>
    /// The name with its breaks, the height of its letters that fills the given size, and its size with letters of
    /// <see cref="LetterHeight"/>.
    /// </returns>
    public static (string Lines, float Letters, Vector2 Size) Fit(
        string name, float width, float height, float spacing = UsualSpacing)
    {
        var best = (Lines: name, Letters: 0f, Size: Vector2.Zero);
        foreach (var lines in BreaksOf(name))
        {
            using var text = TextLayout.Create(lines, Style(LetterHeight, spacing), TextBox.Free with { Align = TextAlign.Middle });
            var letters = LetterHeight * Math.Min(width / text.Width, height / text.Height);
            if (letters > best.Letters)
                best = (lines, letters, new Vector2(text.Width, text.Height));
        }

        return best;
    }

    /// <returns>The name in one line, and with each way to break it into a few.</returns>
    public static IEnumerable<string> BreaksOf(string name)
    {
        var words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var breaks = 0; breaks < 1 << Math.Min(words.Length - 1, 8); breaks++)
        {
            if (BitOperations.PopCount((uint)breaks) >= MostLines)
                continue;

            var lines = words[0];
            for (var i = 1; i < words.Length; i++)
                lines += ((breaks >> (i - 1) & 1) != 0 ? "\n" : " ") + words[i];

            yield return lines;
        }
    }
}
