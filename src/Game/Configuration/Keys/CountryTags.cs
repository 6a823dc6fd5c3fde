namespace Game.Configuration.Keys;

/// <summary>What a country can be tagged with, so that an event finds the countries it fits.</summary>
public static class CountryTags
{
    public const string Europe = "europe";
    public const string Asia = "asia";
    public const string Africa = "africa";
    public const string NorthAmerica = "north_america";
    public const string SouthAmerica = "south_america";
    public const string Oceania = "oceania";
    public const string Rich = "rich";
    public const string Poor = "poor";

    public static IReadOnlyList<string> All { get; } = [Europe, Asia, Africa, NorthAmerica, SouthAmerica, Oceania, Rich, Poor];
}
