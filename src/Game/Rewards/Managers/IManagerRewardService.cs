namespace Game.Rewards.Managers;

/// <summary>The chests in which the player finds managers.</summary>
public interface IManagerRewardService : IDisposable
{
    Task Init();
}
