namespace Game.Configuration.Keys;

/// <summary>The policies whose period ends with a report.</summary>
public static class PolicyKeys
{
    public const string EconomicMiracle = "economic_miracle_policy";
    public const string Trading = "trading_policy";
    public const string General = "general_policy";
    public const string Religion = "religion_policy";

    public static IReadOnlyList<string> WithReport { get; } = [EconomicMiracle, Trading, General, Religion];
}
