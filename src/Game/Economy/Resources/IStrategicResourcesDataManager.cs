using Game.Configuration;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>The catalogue of strategic resources.</summary>
public interface IStrategicResourcesDataManager : IRemoteDataManager
{
    /// <returns>None for a resource that the game no longer has.</returns>
    GameStrategicResourceInfo? GetGameStrategicResourceInfo(string key);

    IReadOnlyList<IGameStrategicResourceInfo> GetAllGameStrategicResourcesInfo();

    IGameStrategicResourceInfo GetRandomGameStrategicResourceInfo();

    /// <summary>Different resources; all of them, in the order of the data, when so many are asked for.</summary>
    List<IGameStrategicResourceInfo> GetRandomGameStrategicResourcesInfo(int count);

    GameStrategicResourceData? GetGameStrategicResourceData(string playerKey, PlayerGameStrategicResourceData stock);

    GameUpgradeData GetBoostProductionUpgradeData();

    int GetBaseResourcesStorageCapacity(string key);

    /// <summary>Seconds from one unit to the next.</summary>
    float GetResourceTickCooldown(string key);

    float GetResourcePrice(string key);

    float GetBuyMoneyPriceModifier();

    /// <summary>Which resources a country of this wealth starts with.</summary>
    IReadOnlyList<ResourceTypeCountPair> GetStartResourcesByBaseIncome(float income);

    /// <summary>Draws resources of a rarity; one that is drawn again counts again.</summary>
    List<ResourceKeyCountPair> GetRandomResourcesByRarity(ResourceRarity rarity, int count);

    /// <summary>Everything that costs this much at most, in random order.</summary>
    List<IGameStrategicResourceInfo> GetRandomAllGameStrategicResourcesInfoWherePriceLower(int price);
}
