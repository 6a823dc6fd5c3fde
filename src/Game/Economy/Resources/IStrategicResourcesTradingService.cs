namespace Game.Economy.Resources;

/// <summary>Buys strategic resources from other countries.</summary>
public interface IStrategicResourcesTradingService
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateResourceTrading(float seconds);
}
