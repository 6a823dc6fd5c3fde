namespace Game.Rewards.Daily;

/// <summary>The file of the reward calendar.</summary>
public sealed class DailyRewardsJsonData
{
    public int TotalDays { get; set; }
    public List<DailyRewardJsonData> DailyRewards { get; set; } = [];
}
