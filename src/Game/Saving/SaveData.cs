using System.Globalization;
using Newtonsoft.Json;

namespace Game.Saving;

/// <summary>The list of saved games.</summary>
public sealed class Saves
{
    public List<SaveData> AllSaves { get; set; } = [];
}

/// <summary>A saved game as the list of saved games shows it.</summary>
public sealed class SaveData
{
    public const string DateFormat = "yyyy/MM/dd HH:mm:ss";

    /// <summary>The number of the game. One game can have an entry of each type.</summary>
    public string Key { get; set; } = "";

    /// <summary>When it was last saved, in local time.</summary>
    public string Date { get; set; } = "";

    /// <summary>How far the clock of the player was ahead of UTC then. Missing in saves of earlier versions.</summary>
    public TimeSpan? UtcOffset { get; set; }

    /// <summary>Grows with each save, also when the clock of the player goes back. 0 in saves of earlier versions.</summary>
    public long Order { get; set; }

    /// <summary>The day in its world. Missing in saves of earlier versions.</summary>
    public DateTime? GameDate { get; set; }

    /// <summary>The name of the player's country.</summary>
    public string Country { get; set; } = "";

    public string Name { get; set; } = "";
    public ConfigType ConfigType { get; set; }
    public SaveType SaveType { get; set; }

    /// <summary>The player has won the game since. What the save holds is his world of the days before.</summary>
    public bool IsWon { get; set; }

    /// <summary>
    /// It couldn't be played since the program began. Not saved, since a later version of the game may be able to load it.
    /// </summary>
    [JsonIgnore]
    public bool IsBroken { get; set; }

    /// <returns>The earliest of all dates for an unreadable text.</returns>
    public DateTime GetDateTime() =>
        DateTime.TryParseExact(Date, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
        || DateTime.TryParse(Date, CultureInfo.InvariantCulture, DateTimeStyles.None, out date)
            ? date
            : DateTime.MinValue;

    /// <summary>When it was last saved. By local time alone, saves would stand in a wrong order after the clocks went back.</summary>
    public DateTime GetUtcTime(TimeZoneInfo zone)
    {
        var date = GetDateTime();
        var offset = UtcOffset ?? zone.GetUtcOffset(date);
        return new DateTime(Math.Clamp(date.Ticks - offset.Ticks, 0, DateTime.MaxValue.Ticks));
    }
}

/// <summary>The reason of a save. Its name is part of the file's name.</summary>
public enum SaveType
{
    Auto = 0,
    Manual = 1,
    Quick = 2,
}

/// <summary>The kinds of games.</summary>
public enum ConfigType
{
    Standard = 0,
    Challenge = 1,
    Custom = 2,
    Quick = 3,
    Etc = 4,
}
