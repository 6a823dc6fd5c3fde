namespace Foundation.Texts;

/// <summary>A text that counts has two forms, and the first one is for 1: "{0} unit|{0} units".</summary>
public static class CountedText
{
    private const char Border = '|';

    /// <param name="count">As the player reads it. A text with one form is the same for all.</param>
    public static string For(string text, string? count)
    {
        var end = text.IndexOf(Border);
        return end < 0 ? text : count is "1" or "+1" ? text[..end] : text[(end + 1)..];
    }
}
