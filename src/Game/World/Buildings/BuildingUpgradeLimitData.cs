namespace Game.World.Buildings;

/// <summary>How far one industry may be raised in one country. 0 stands for the usual limit.</summary>
public sealed class BuildingUpgradeLimitData
{
    public string BuildingKey { get; set; } = "";
    public int MaxLevelCapacity { get; set; }
    public int MaxLevelSpeed { get; set; }
}
