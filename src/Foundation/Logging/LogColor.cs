/*
 * Gives the colours as text for a color tag, which RichLogText builds for levels and channels.
 * Each must stay a # with hex digits, since TextLog strips only that form of the tag from its
 * lines.
 */
namespace Foundation.Logging;

/// <summary>The colours that tell levels and channels apart in the log.</summary>
public static class LogColor
{
    public const string Red = "#E6194B";
    public const string Yellow = "#FFE119";
    public const string Magenta = "#F032E6";
    public const string White = "#FFFFFF";
    public const string Grey = "#9E9E9E";
    public const string Cyan = "#42D4F4";
    public const string Green = "#3CB44B";
    public const string Blue = "#4363D8";
    public const string Orange = "#F58231";
    public const string Purple = "#911EB4";
    public const string Lime = "#BFEF45";
    public const string Navy = "#000075";
    public const string Teal = "#469990";
    public const string Lavender = "#E6BEFF";
    public const string Brown = "#9A6324";
}
