namespace Game.World.Records;

/// <summary>The player's battles.</summary>
public sealed class PlayerWarStatisticsData : ISavedRecord<PlayerWarStatisticsData>
{
    public int CountWinBattles { get; set; }
    public int CountLosedBattles { get; set; }
    public int TotalCountDestroyedEnemyUnits { get; set; }
    public int TotalCountColonizedCountriesByWar { get; set; }

    public int GetTotalCountBattles() => CountWinBattles + CountLosedBattles;

    /// <returns>From 0 to 1.</returns>
    public float GetWinRateNormalizedValue() => GetTotalCountBattles() < 1 ? 0 : (float)CountWinBattles / GetTotalCountBattles();

    public PlayerWarStatisticsData Copy() => (PlayerWarStatisticsData)MemberwiseClone();
}
