namespace Game.World.Records;

/// <summary>What the player's factories have made.</summary>
public sealed class PlayerProductionStatisticsData : ISavedRecord<PlayerProductionStatisticsData>
{
    public int TotalBuiltProductionBuildingsCount { get; set; }
    public int TotalProductionBuildingsUpgradesCount { get; set; }
    public int TotalResourcesEarned { get; set; }
    public int TotalResourcesSpent { get; set; }

    public PlayerProductionStatisticsData Copy() => (PlayerProductionStatisticsData)MemberwiseClone();
}
