namespace Game.World.Records;

/// <summary>What trade has brought the player.</summary>
public sealed class PlayerTradingStatisticsData : ISavedRecord<PlayerTradingStatisticsData>
{
    public int TotalCountCompletedTradingMissions { get; set; }
    public double TotalTradingProfit { get; set; }
    public int TotalResourcesReceived { get; set; }
    public int TotalResourcesSpent { get; set; }

    public PlayerTradingStatisticsData Copy() => (PlayerTradingStatisticsData)MemberwiseClone();
}
