namespace Game.World.Records;

/// <summary>How far an upgrade track has been raised.</summary>
public sealed class PlayerUpgradeData
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }
}
