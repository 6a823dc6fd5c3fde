using System.Globalization;

namespace Game.Texts;

/// <summary>Writes the dates of the game's calendar for the player.</summary>
public static class Dates
{
    /// <summary>As short as "7 Mar 2031", with the month in the player's language.</summary>
    public static string GetShortDate(this ILocalizationService texts, DateTime date)
    {
        var month = texts.GetLocalization($"month_{date.Month}")
            ?? CultureInfo.InvariantCulture.DateTimeFormat.GetAbbreviatedMonthName(date.Month);
        return $"{date.Day} {month} {date.Year}";
    }
}
