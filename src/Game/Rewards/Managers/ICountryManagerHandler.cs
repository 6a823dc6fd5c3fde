namespace Game.Rewards.Managers;

/// <summary>Brings to bear what managers do for their countries.</summary>
public interface ICountryManagerHandler
{
    Task Initialize();
}
