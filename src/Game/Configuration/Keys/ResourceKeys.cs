namespace Game.Configuration.Keys;

/// <summary>The strategic resources.</summary>
public static class ResourceKeys
{
    public const string Steel = "steel";
    public const string Food = "food";
    public const string Plastic = "plastic";
    public const string Aluminum = "aluminum";
    public const string Lithium = "lithium";
    public const string Copper = "copper";
    public const string AICore = "ai_core";
    public const string Oil = "oil";
    public const string Gas = "gas";
    public const string Gold = "gold";
    public const string Uranium = "uranium";
    public const string Titanium = "titanium";

    public static IReadOnlyList<string> All { get; } =
        [Steel, Food, Plastic, Aluminum, Lithium, Copper, AICore, Oil, Gas, Gold, Uranium, Titanium];
}
