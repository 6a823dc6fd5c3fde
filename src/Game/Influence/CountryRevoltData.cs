namespace Game.Influence;

/// <summary>Who may start a revolt where, and why.</summary>
public sealed class CountryRevoltData
{
    public string CountryKey { get; set; } = "";
    public string RevoltOwnerKey { get; set; } = "";
    public string RevoltSourceKey { get; set; } = "";
    public float RevoltChanceValue { get; set; }
}
