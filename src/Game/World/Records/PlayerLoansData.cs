namespace Game.World.Records;

/// <summary>The debts of a player.</summary>
public sealed class PlayerLoansData : IUpgradedRecord, ISavedRecord<PlayerLoansData>
{
    public List<PlayerLoanData> Loans { get; set; } = [];
    public PlayerUpgradeData? LoanLimitUpgrade { get; set; }
    public PlayerUpgradeData? InterestRateParcentUpgrade { get; set; }

    /// <summary>What all loans together take from the player each second.</summary>
    public float GetCurrentLoansReturnIncomeValue()
    {
        var sum = 0f;
        foreach (var loan in Loans)
            sum += loan.GetLoanIncomeValue();

        return sum;
    }

    public List<PlayerUpgradeData?> GetAllUpgrades() => [LoanLimitUpgrade, InterestRateParcentUpgrade];

    public PlayerLoansData Copy() => new()
    {
        Loans = Loans.CopyAll(),
        LoanLimitUpgrade = LoanLimitUpgrade?.Copy(),
        InterestRateParcentUpgrade = InterestRateParcentUpgrade?.Copy(),
    };
}
