using System.Globalization;
using System.Text.RegularExpressions;

namespace Toolbox.Numbers;

/// <summary>Finds the numbers in keys such as "leader_2".</summary>
public static partial class StringExtentions
{
    public static bool ContainsInt(this string text, int number) => text.Contains(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>The first number in the text, or 0.</summary>
    public static int GetFirstInt(this string text) =>
        FirstDigits.Match(text) is { Success: true } digits ? int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture) : 0;

    [GeneratedRegex("[0-9]+")]
    private static partial Regex FirstDigits { get; }
}
