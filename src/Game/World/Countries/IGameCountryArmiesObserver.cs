namespace Game.World.Countries;

/// <summary>Tells its listeners whenever an army has changed.</summary>
public interface IGameCountryArmiesObserver
{
    void Subscribe(IGameCountryArmiesListener listener);

    void Unsubscribe(IGameCountryArmiesListener listener);
}
