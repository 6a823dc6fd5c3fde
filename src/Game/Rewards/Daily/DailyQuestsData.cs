namespace Game.Rewards.Daily;

/// <summary>The tasks of the day.</summary>
public sealed class DailyQuestsData
{
    public List<DailyQuestTaskData> Tasks { get; set; } = [];
    public DateTime LastQuestResetDate { get; set; }
    public bool IsMainRewardClaimedToday { get; set; }
}
