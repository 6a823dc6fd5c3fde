namespace Game.Rewards.Daily;

/// <summary>Pays the player for the time in which the game was closed.</summary>
public interface IOfflineRewardService
{
    void Init();

    void UpdateTimer();
}
