namespace Game.Economy.Resources;

/// <summary>Makes strategic resources in the player's countries.</summary>
public interface IWorldStrategicResourcesProductionService
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void Update(float seconds);
}
