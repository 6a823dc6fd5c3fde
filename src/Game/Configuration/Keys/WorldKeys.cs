namespace Game.Configuration.Keys;

/// <summary>How the keys of countries and of the players who rule them are spelled.</summary>
public static class CountryKeys
{
    public const string Suffix = "_country";
    public const string MainPlayerSuffix = "_main_player";
    public const string AIPlayerSuffix = "_ai_player";

    /// <summary>Countries of old saves that are too small to be played on the map; they never come back.</summary>
    public static IReadOnlyList<string> Deprecated { get; } =
    [
        "andorra_country", "antigua_and_barbuda_country", "bahrain_country", "barbados_country", "cape_verde_country",
        "comoros_country", "dominica_country", "grenada_country", "kiribati_country", "liechtenstein_country",
        "maldives_country", "malta_country", "marshall_islands_country", "mauritius_country", "monaco_country",
        "nauru_country", "palau_country", "saint_kitts_and_nevis_country", "saint_lucia_country",
        "saint_vincent_and_the_grenadines_country", "samoa_country", "san_marino_country", "sao_tome_and_principe_country",
        "seychelles_country", "singapore_country", "tonga_country",
    ];

    /// <summary>Too far away, too small or too strong for the first war, which the player must win.</summary>
    public static IReadOnlyList<string> NeverFirstTarget { get; } =
    [
        "vanuatu_country", "fiji_country", "solomon_islands_country", "new_zealand_country", "east_timor_country", "bhutan_country",
        "nepal_country", "sri_lanka_country", "qatar_country", "israel_country", "lebanon_country", "armenia_country", "cyprus_country",
        "moldova_country", "macedonia_country", "albania_country", "montenegro_country", "guinea_bissau_country", "sierra_leone_country",
        "togo_country", "equatorial_guinea_country", "rwanda_country", "burundi_country", "swaziland_country", "lesotho_country",
        "malawi_country", "djibouti_country", "gambia_country", "benin_country", "switzerland_country", "tunisia_country",
        "the_bahamas_country", "jamaica_country", "trinidad_and_tobago_country", "panama_country", "belize_country",
        "el_salvador_country", "costa_rica_country", "haiti_country", "dominican_republic_country", "eritrea_country", "kuwait_country",
    ];

    public static string MainPlayerOf(string countryKey) => countryKey + MainPlayerSuffix;

    public static string AIPlayerOf(string countryKey) => countryKey + AIPlayerSuffix;
}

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

/// <summary>The difficulties a new game can have.</summary>
public static class DifficultyKeys
{
    public const string Easy = "easy_gameplay_difficulty";
    public const string Normal = "normal_gameplay_difficulty";
    public const string Hard = "hard_gameplay_difficulty";
}

/// <summary>The kinds of influence a player can spread.</summary>
public static class SphereKeys
{
    public const string Religion = "religion";
    public const string Culture = "culture";
    public const string Business = "business";

    public static string Sphere(string playerKey, string kindKey) => $"{playerKey}_{kindKey}";

    /// <summary>Under this source a country's followers bring their benefits.</summary>
    public static string BenefitSource(string countryKey, string sphereKey) => $"{countryKey}_{sphereKey}";

    public static string GiftOfFollowers(string countryKey, string tierName) => $"{countryKey}_{tierName}";
}
