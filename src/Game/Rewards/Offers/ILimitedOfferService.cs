namespace Game.Rewards.Offers;

/// <summary>Offers that end after a while.</summary>
public interface ILimitedOfferService : IDisposable
{
    Task Init();
}
