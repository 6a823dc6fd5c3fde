namespace Game.Rewards.Daily;

/// <summary>What one day of the calendar brings.</summary>
public sealed record DailyRewardConfig
{
    public required int DayNumber { get; init; }
    public required int IncomeReward { get; init; }
    public required int BooksReward { get; init; }
    public required int TicketsReward { get; init; }
    public IReadOnlyList<ResourceReward> ResourceRewards { get; init; } = [];
    public IncomeBoostVariant? IncomeBoost { get; init; }
    public bool IsBonusDay { get; init; }
    public BonusRewardData? BonusReward { get; init; }
}
