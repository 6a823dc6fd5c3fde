namespace Game.Events.Countries;

/// <summary>Countries that ask the player for money.</summary>
public interface IWorldCountriesEventsManager
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateTimerToStartEvent(float seconds);
}
