namespace Game.World.Records;

/// <summary>The player's money over the whole game.</summary>
public sealed class PlayerEconomyStatisticsData : ISavedRecord<PlayerEconomyStatisticsData>
{
    public double TotalEarnedMoney { get; set; }
    public double TotalSpendMoney { get; set; }
    public double TotalLoanMoneyTaken { get; set; }
    public double TotalInterestPaid { get; set; }

    public PlayerEconomyStatisticsData Copy() => (PlayerEconomyStatisticsData)MemberwiseClone();
}
