namespace Game.Rewards.Offers;

/// <summary>Asks players once what they think of the game.</summary>
public interface IRateUsService : IDisposable
{
    void Init();
}
