namespace Game.Rewards.Daily;

/// <summary>How far the player is with a task of the day.</summary>
public sealed class DailyQuestTaskData
{
    public DailyQuestTaskKey TaskKey { get; set; }
    public int CurrentProgress { get; set; }
    public int TargetProgress { get; set; }
    public bool IsClaimed { get; set; }
}
