namespace Game.World.Records;

/// <summary>An army whose units stand on the map.</summary>
public sealed class PlayerWorldMapArmyData : PlayerArmyData
{
    public int CurrentCount { get; set; }
}
