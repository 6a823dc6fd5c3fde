namespace Game.Economy.Resources;

/// <summary>The resources of all countries.</summary>
public interface IWorldStrategicResourcesManager
{
    /// <summary>Tells the country and the resource.</summary>
    event Action<string, string>? OnCountryResourceUpdated;

    /// <summary>Tells the country and how much it got.</summary>
    event Action<string, int>? OnCountryResourceAdded;

    /// <summary>Tells the resource and how much of it is gone.</summary>
    event Action<string, int>? OnCountryResourceSpent;

    /// <summary>Units that the country's factory makes in each round of production; 0 without a factory.</summary>
    int GetResourceIncomePerTick(string resourceKey, string countryKey);

    /// <summary>Seconds that a round of production takes.</summary>
    float GetResourceProductionCooldown(string resourceKey);

    /// <summary>Whether there is a next level of what makes all of the player's resources come faster.</summary>
    bool CanUpgradeResourceProduction();

    /// <summary>What the next level costs before anything makes it cheaper or dearer.</summary>
    float GetUpgradeResourceProductionPrice();

    void UpgradeResourceProduction();

    void Init();
}
