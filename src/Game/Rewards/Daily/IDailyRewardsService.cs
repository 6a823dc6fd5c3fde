namespace Game.Rewards.Daily;

/// <summary>A present for every day on which the player comes back.</summary>
public interface IDailyRewardsService : IDisposable
{
    Task Init();
}
