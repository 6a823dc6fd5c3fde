using Game.Session;

namespace Game.World.Records;

/// <summary>Money that a player has borrowed and pays back second by second.</summary>
public sealed class PlayerLoanData : ISavedRecord<PlayerLoanData>
{
    public int Id { get; set; }
    public float Loan { get; set; }
    public float InterestRatePercents { get; set; }
    public TimerTimeData LoanTime { get; set; }

    public float GetTargetReturnLoanValue() => Loan + Loan * InterestRatePercents / 100;

    /// <summary>What is paid back each second.</summary>
    public float GetLoanIncomeValue() => GetTargetReturnLoanValue() / Math.Max(LoanTime.TargetTime, 1);

    public PlayerLoanData Copy() => (PlayerLoanData)MemberwiseClone();
}
