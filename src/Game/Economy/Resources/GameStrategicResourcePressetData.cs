namespace Game.Economy.Resources;

/// <summary>A resource and how much of it a country starts with.</summary>
public sealed class GameStrategicResourcePressetData
{
    public string Key { get; set; } = "";
    public int Count { get; set; }
}
