namespace Game.World.Records;

/// <summary>Everything that is counted about the player.</summary>
public sealed class PlayerStatisticsData : ISavedRecord<PlayerStatisticsData>
{
    public PlayerTradingStatisticsData? TradingStatisticsData { get; set; }
    public PlayerSpheresOfInfluencesStatisticsData? SpheresOfInfluencesStatistics { get; set; }
    public PlayerWarStatisticsData? WarsStatistics { get; set; }
    public PlayerMilitaryStatisticsData? MilitaryStatistics { get; set; }
    public PlayerEconomyStatisticsData? EconomyStatistics { get; set; }
    public PlayerProductionStatisticsData? ProductionStatistics { get; set; }
    public PlayerDiplomacyStatisticsData? DiplomacyStatisticsData { get; set; }

    public PlayerStatisticsData Copy() => new()
    {
        TradingStatisticsData = TradingStatisticsData?.Copy(),
        SpheresOfInfluencesStatistics = SpheresOfInfluencesStatistics?.Copy(),
        WarsStatistics = WarsStatistics?.Copy(),
        MilitaryStatistics = MilitaryStatistics?.Copy(),
        EconomyStatistics = EconomyStatistics?.Copy(),
        ProductionStatistics = ProductionStatistics?.Copy(),
        DiplomacyStatisticsData = DiplomacyStatisticsData?.Copy(),
    };
}
