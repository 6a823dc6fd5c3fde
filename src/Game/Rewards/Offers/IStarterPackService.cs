namespace Game.Rewards.Offers;

/// <summary>The offer for new players.</summary>
public interface IStarterPackService : IDisposable
{
    void Init();
}
