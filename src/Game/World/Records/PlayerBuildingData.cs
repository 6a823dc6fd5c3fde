namespace Game.World.Records;

/// <summary>A building that stands in a country.</summary>
public sealed class PlayerBuildingData
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }
}
