namespace Game.Rewards.Managers;

/// <summary>The managers whom the player has put in charge of countries.</summary>
public interface ICountryManagersController
{
    Task Initialize();
}
