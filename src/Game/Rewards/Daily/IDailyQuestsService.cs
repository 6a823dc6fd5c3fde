namespace Game.Rewards.Daily;

/// <summary>Small tasks for a day.</summary>
public interface IDailyQuestsService
{
    Task Init();
}
