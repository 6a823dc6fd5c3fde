using Foundation.Services;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.World.Records;

namespace Game.World.Statistics;

/// <summary>Counts the player's money.</summary>
public sealed partial class WorldEconomyStatisticsHandler : BaseWorldStatisticsHandler
{
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldLoanManager _loans;

    public PlayerEconomyStatisticsData GetEconomyStatisticsData() => Statistics.EconomyStatistics;

    protected override void SubscribeToEvents()
    {
        _economy.OnAddedToPlayerBalance += CountEarned;
        _economy.OnSpentMoney += CountSpent;
        _loans.OnAddedLoanToPlayer += CountLoan;
        _loans.OnRemovedLoanFromPlayer += CountInterest;
    }

    protected override void UnsubscribeFromEvents()
    {
        _economy.OnAddedToPlayerBalance -= CountEarned;
        _economy.OnSpentMoney -= CountSpent;
        _loans.OnAddedLoanToPlayer -= CountLoan;
        _loans.OnRemovedLoanFromPlayer -= CountInterest;
    }

    private void CountEarned(PlayerData player, double money)
    {
        if (money > 0 && IsMe(player.Key))
            GetEconomyStatisticsData().TotalEarnedMoney += money;
    }

    private void CountSpent(PlayerData player, double money)
    {
        if (money > 0 && IsMe(player.Key))
            GetEconomyStatisticsData().TotalSpendMoney += money;
    }

    /// <summary>
    /// Only the player at this computer takes loans. Their money has come to his balance like any other, but isn't earned.
    /// </summary>
    private void CountLoan(PlayerData player, PlayerLoanData loan)
    {
        GetEconomyStatisticsData().TotalLoanMoneyTaken += loan.Loan;
        GetEconomyStatisticsData().TotalEarnedMoney -= loan.Loan;
    }

    private void CountInterest(PlayerData player, PlayerLoanData loan) =>
        GetEconomyStatisticsData().TotalInterestPaid += loan.GetTargetReturnLoanValue() - loan.Loan;
}
