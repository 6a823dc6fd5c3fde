namespace Game.World.Records;

/// <summary>The player's allies and missions abroad.</summary>
public sealed class PlayerDiplomacyStatisticsData : ISavedRecord<PlayerDiplomacyStatisticsData>
{
    public int TotalAllies { get; set; }
    public int TotalBusinessMissionsCount { get; set; }
    public int TotalStealMissionsCount { get; set; }
    public int TotalScoutsDiedCount { get; set; }

    public PlayerDiplomacyStatisticsData Copy() => (PlayerDiplomacyStatisticsData)MemberwiseClone();
}
