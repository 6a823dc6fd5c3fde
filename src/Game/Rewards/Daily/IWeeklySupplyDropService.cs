namespace Game.Rewards.Daily;

/// <summary>What the player can buy once a week.</summary>
public interface IWeeklySupplyDropService
{
    void Init();
}
