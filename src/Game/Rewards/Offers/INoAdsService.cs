namespace Game.Rewards.Offers;

/// <summary>Knows who plays without advertisements.</summary>
public interface INoAdsService
{
    void Init();
}
