using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>The trade of a country with its resources.</summary>
public sealed class PlayerResourceTradeData : ISavedRecord<PlayerResourceTradeData>
{
    public PlayerResourceTradeData() { }

    public PlayerResourceTradeData(IEnumerable<PlayerGameStrategicResourceData> stocks) => ResourceTradeData = new ResourceTradeData(stocks);

    public ResourceTradeData? ResourceTradeData { get; set; }

    public ResourceTradeData? GetForCountry() => ResourceTradeData;

    public bool CanBuy(string resourceType, int maxAmount, int amount) => ResourceTradeData?.CanBuy(resourceType, amount, maxAmount) == true;

    public void Buy(string resourceType, int maxAmount, int amount) => ResourceTradeData?.Buy(resourceType, maxAmount, amount);

    public int GetAmount(string resourceType) => ResourceTradeData?.GetResourceAmount(resourceType) ?? 0;

    public void SetAmount(string resourceType, int amount) => ResourceTradeData?.SetResourceAmount(resourceType, amount);

    public void UpdateReplenishments(float cooldown, float timeTick) => ResourceTradeData?.UpdateReplenishment(cooldown, timeTick);

    public float GetReplenishment() => ResourceTradeData?.LastReplenishTime ?? 0;

    public PlayerResourceTradeData Copy() => new() { ResourceTradeData = ResourceTradeData?.Copy() };
}
