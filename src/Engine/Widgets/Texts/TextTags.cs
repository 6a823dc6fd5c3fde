using System.Globalization;
using Foundation.Values;

namespace Engine.Widgets.Texts;

/// <summary>
/// Reads the marks inside a text: &lt;b&gt;, &lt;i&gt;, &lt;color=#RRGGBB&gt; and &lt;size=N%&gt;. A mark that is never closed
/// ends with the text; anything else in angle brackets is plain text.
/// </summary>
internal static class TextTags
{
    /// <summary>Stands for a bracket that begins no mark.</summary>
    public const char PlainBracket = '\uE000';

    /// <summary>Whether a text is more than its letters.</summary>
    public static bool IsIn(string text) => text.AsSpan().ContainsAny('<', PlainBracket);

    public static void Read(string text, TextStyle style, Store<TextRun> runs)
    {
        runs.Clear();
        var bold = 0;
        var slanted = 0;
        var colours = new Stack<Colour?>([null]);
        var sizes = new Stack<float>([1]);
        var start = 0;

        for (var at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', at + 1))
        {
            var end = text.IndexOf('>', at);
            if (end < 0)
                break;

            var look = Look();
            if (!Apply(text.AsSpan(at + 1, end - at - 1)))
                continue;

            Add(text[start..at], look);
            start = end + 1;
            at = end;
        }

        Add(start == 0 ? text : text[start..], Look());

        TextRun Look() => new("", bold > 0 ? Bolder(style.Weight) : style.Weight, slanted > 0, style.Size * sizes.Peek(), colours.Peek());

        void Add(string part, TextRun look)
        {
            if (part.Length == 0)
                return;

            part = part.Replace(PlainBracket, '<');
            runs.Add(look with { Text = style.Capitals ? part.ToUpperInvariant() : part });
        }

        bool Apply(ReadOnlySpan<char> tag)
        {
            switch (tag)
            {
                case "b": bold++; return true;
                case "/b": bold--; return true;
                case "i": slanted++; return true;
                case "/i": slanted--; return true;
                case "/color": return colours.Count > 1 && colours.TryPop(out _);
                case "/size": return sizes.Count > 1 && sizes.TryPop(out _);
            }

            if (tag.StartsWith("color=") && Colour.TryParse(tag[6..].Trim('"').ToString(), out var colour))
            {
                colours.Push(colour);
                return true;
            }

            if (tag.StartsWith("size=") && tag.EndsWith("%")
                && float.TryParse(tag[5..^1], NumberStyles.Float, CultureInfo.InvariantCulture, out var percent) && percent > 0)
            {
                sizes.Push(percent / 100);
                return true;
            }

            return false;
        }
    }

    /// <summary>The words alone, as they are read aloud.</summary>
    public static string Strip(string text)
    {
        if (!IsIn(text))
            return text;

        var runs = new Store<TextRun>();
        Read(text, Text.Body, runs);
        var words = "";
        for (var i = 0; i < runs.Count; i++)
            words += runs[i].Text;
        return words;
    }

    private static FontWeight Bolder(FontWeight weight) => weight < FontWeight.Bold ? FontWeight.Bold : FontWeight.ExtraBold;
}

/// <summary>Words that a player has typed, among those of the game.</summary>
public static class PlayersWords
{
    /// <summary>
    /// Lets them be shown as they stand, also where they look like marks: for names of saves, leaders and whatever else a player may name.
    /// </summary>
    public static string AsTyped(this string words) => words.Replace('<', TextTags.PlainBracket);
}

/// <summary>A stretch of text that looks the same all along.</summary>
internal readonly record struct TextRun(string Text, FontWeight Weight, bool Slanted, float Size, Colour? Colour);
