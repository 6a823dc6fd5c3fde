using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>The trade of a country with its resources.</summary>
public sealed class PlayerResourceTradeData : ISavedRecord<PlayerResourceTradeData>
{
    public PlayerResourceTradeData() { }

    public PlayerResourceTradeData(IEnumerable<PlayerGameStrategicResourceData> stocks) =>
        ResourceTradeData = new ResourceTradeData(stocks);

    public ResourceTradeData? ResourceTradeData { get; set; }

    public ResourceTradeData? GetForCountry() => ResourceTradeData;

    public PlayerResourceTradeData Copy() => new() { ResourceTradeData = ResourceTradeData?.Copy() };
}

/// <summary>What the player has bought of a country's resources since its stores were last filled.</summary>
public sealed class ResourceTradeData : ISavedRecord<ResourceTradeData>
{
    public ResourceTradeData() { }

    public ResourceTradeData(IEnumerable<PlayerGameStrategicResourceData> stocks)
    {
        foreach (var stock in stocks)
            if (stock.Key.Length > 0)
                Resources.TryAdd(stock.Key, 0);
    }

    public Dictionary<string, int> Resources { get; set; } = [];

    /// <summary>Seconds since the stores began to fill again.</summary>
    public float LastReplenishTime { get; set; }

    /// <summary>One resource is sold out, so the stores are being filled.</summary>
    public bool IsFull { get; set; }

    public bool CanBuy(string resourceType, int amount, int maxAmount) => maxAmount >= amount + GetResourceAmount(resourceType);

    public void Buy(string resourceType, int maxAmount, int amount)
    {
        var bought = GetResourceAmount(resourceType) + amount;
        Resources[resourceType] = Math.Min(maxAmount, bought);

        // Another resource may be sold out already: a small purchase must not stop its refill.
        IsFull |= bought >= maxAmount;
    }

    public int GetResourceAmount(string resourceType) => Resources.GetValueOrDefault(resourceType);

    public void UpdateReplenishment(float replenishCooldown, float timeTick)
    {
        if (!IsFull)
            return;

        LastReplenishTime += timeTick;
        if (LastReplenishTime < replenishCooldown)
            return;

        foreach (var resource in Resources.Keys)
            Resources[resource] = 0;

        LastReplenishTime = 0;
        IsFull = false;
    }

    public ResourceTradeData Copy()
    {
        var copy = (ResourceTradeData)MemberwiseClone();
        copy.Resources = new Dictionary<string, int>(Resources);
        return copy;
    }
}
