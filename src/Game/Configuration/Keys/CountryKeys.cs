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

    public static string MainPlayerOf(string countryKey) => countryKey + MainPlayerSuffix;

    public static string AIPlayerOf(string countryKey) => countryKey + AIPlayerSuffix;
}
