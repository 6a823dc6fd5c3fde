namespace Game.Rewards.Daily;

/// <summary>What each day of the reward calendar brings.</summary>
public interface IDailyRewardsCalendar
{
    IReadOnlyList<DailyRewardConfig> Days { get; }
}
