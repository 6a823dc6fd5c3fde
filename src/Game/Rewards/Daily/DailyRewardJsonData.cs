namespace Game.Rewards.Daily;

/// <summary>A day in the calendar's file.</summary>
public sealed class DailyRewardJsonData
{
    public int Day { get; set; }
    public int IncomeReward { get; set; }
    public int BooksReward { get; set; }
    public int TicketsReward { get; set; }
    public List<ResourceReward> ResourceRewards { get; set; } = [];
    public bool IsBonusDay { get; set; }
    public BonusRewardJsonData? BonusReward { get; set; }

    public DailyRewardConfig ToConfig() => new()
    {
        DayNumber = Day,
        IncomeReward = IncomeReward,
        BooksReward = BooksReward,
        TicketsReward = TicketsReward,
        ResourceRewards = ResourceRewards,
        IncomeBoost = BonusReward?.IncomeBoosts.FirstOrDefault(),
        IsBonusDay = IsBonusDay,
        BonusReward = IsBonusDay && BonusReward != null ? new BonusRewardData(BonusReward.ManagerRarity) : null,
    };
}
