using System.Text;

namespace Engine.Widgets.Texts;

/// <summary>A text that is being typed in: its first letters, with all the marks that belong to them.</summary>
internal sealed class TypedText(string text, string scrambleLetters)
{
    private readonly StringBuilder _shown = new();

    /// <summary>How many letters there are to type.</summary>
    public int Length { get; } = TextTags.Strip(text).Length;

    /// <summary>The first letters; where there are letters to scramble with, they stand for the rest.</summary>
    public string Show(int count)
    {
        _shown.Clear();
        var letter = 0;
        for (var at = 0; at < text.Length; at++)
        {
            if (MarkAt(at) is { Length: > 0 } mark)
            {
                _shown.Append(mark);
                at += mark.Length - 1;
            }
            else if (letter++ < count || char.IsLowSurrogate(text[at]) && letter == count + 1)
            {
                _shown.Append(text[at]);
            }
            else if (scrambleLetters.Length > 0)
            {
                _shown.Append(char.IsWhiteSpace(text[at]) ? text[at] : scrambleLetters[(letter * 7 + count * 13) % scrambleLetters.Length]);
            }
        }

        return _shown.ToString();
    }

    private string? MarkAt(int at)
    {
        if (text[at] != '<' || text.IndexOf('>', at) is not (> 0 and var end))
            return null;

        var mark = text[at..(end + 1)];
        return TextTags.Strip(mark).Length == 0 ? mark : null;
    }
}
