namespace Game.World.Records;

/// <summary>Everything that is counted about the player. What an old save doesn't count yet begins at zero.</summary>
public sealed class PlayerStatisticsData : ISavedRecord<PlayerStatisticsData>
{
    public PlayerTradingStatisticsData TradingStatisticsData { get => field ??= new(); set; }
    public PlayerSpheresOfInfluencesStatisticsData SpheresOfInfluencesStatistics { get => field ??= new(); set; }
    public PlayerWarStatisticsData WarsStatistics { get => field ??= new(); set; }
    public PlayerMilitaryStatisticsData MilitaryStatistics { get => field ??= new(); set; }
    public PlayerEconomyStatisticsData EconomyStatistics { get => field ??= new(); set; }
    public PlayerProductionStatisticsData ProductionStatistics { get => field ??= new(); set; }
    public PlayerDiplomacyStatisticsData DiplomacyStatisticsData { get => field ??= new(); set; }

    public PlayerStatisticsData Copy() => new()
    {
        TradingStatisticsData = TradingStatisticsData.Copy(),
        SpheresOfInfluencesStatistics = SpheresOfInfluencesStatistics.Copy(),
        WarsStatistics = WarsStatistics.Copy(),
        MilitaryStatistics = MilitaryStatistics.Copy(),
        EconomyStatistics = EconomyStatistics.Copy(),
        ProductionStatistics = ProductionStatistics.Copy(),
        DiplomacyStatisticsData = DiplomacyStatisticsData.Copy(),
    };
}
