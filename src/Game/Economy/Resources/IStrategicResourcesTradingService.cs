namespace Game.Economy.Resources;

/// <summary>Buys strategic resources from other countries.</summary>
public interface IStrategicResourcesTradingService
{
    /// <summary>Raised with every tick of trade.</summary>
    event Action? UpdateTimer;

    /// <summary>Whether the player may and can pay one more unit.</summary>
    bool CanBuyToMyPlayer(string resourceKey, string sellerPlayerKey);

    float GetPriceForResourceToMyPlayer(string resourceKey, string sellerPlayerKey);

    /// <returns>How many units the player has bought, and how many he may.</returns>
    (int Bought, int Most) GetBoughtResourceCountToMyPlayer(string resourceKey, string sellerPlayerKey);

    /// <summary>Seconds until the player may buy anew.</summary>
    float GetResourcesTimerToMyPlayer(string sellerPlayerKey);

    /// <summary>Buys one unit, if that is possible.</summary>
    void TryBuyResourcesFromCountryToMyPlayer(string resourceKey, string sellerPlayerKey);

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateResourceTrading(float seconds);
}
