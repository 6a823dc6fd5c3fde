namespace Game.Configuration.Keys;

/// <summary>The kinds of influence a player can spread.</summary>
public static class SphereKeys
{
    public const string Religion = "religion";
    public const string Culture = "culture";
    public const string Business = "business";

    public static string Sphere(string playerKey, string kindKey) => $"{playerKey}_{kindKey}";

    /// <summary>Under this source a country's followers bring their benefits.</summary>
    public static string BenefitSource(string countryKey, string sphereKey) => $"{countryKey}_{sphereKey}";
}
