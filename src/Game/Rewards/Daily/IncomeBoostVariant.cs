namespace Game.Rewards.Daily;

/// <summary>A higher income for a while: 2 brings twice the money.</summary>
public sealed class IncomeBoostVariant
{
    public float BoostPercentage { get; set; }
    public int DurationSeconds { get; set; }
}
