/*
 * Answers questions about the resource catalogue: single resources by key, starting resources by
 * income, and random picks by rarity or price. CheckAndUpdatedSettingsData has to run after the
 * settings are loaded or replaced, because it fills the key index and the icons. Lookups by key go
 * through that index, while lists and draws read the current settings directly. An unknown key
 * throws nothing; it gives null or a fallback value.
 */
using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Services;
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

    /// <summary>A country's stock, for reading.</summary>
    /// <inheritdoc cref="GetGameStrategicResourceInfo"/>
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

/// <inheritdoc cref="IStrategicResourcesDataManager"/>
public sealed partial class StrategicResourcesDataManager
    : BaseRemoteDataManager<GameStrategicResourcesData>, IStrategicResourcesDataManager
{
    /// <summary>
    /// Filled only by CheckAndUpdatedSettingsData; until that has run, every key counts as unknown.
    /// </summary>
    private readonly Dictionary<string, GameStrategicResourceInfo> _byKey = [];

    [Service] private IRandomSource _random;

    private List<GameStrategicResourceInfo> Resources => CurrentSettingsData.GameStrategicResourceInfos;

    public override string GetSaveFileName() => "StrategicResourcesData.json";

    public GameStrategicResourceInfo? GetGameStrategicResourceInfo(string key) => _byKey.GetValueOrDefault(key);

    public IReadOnlyList<IGameStrategicResourceInfo> GetAllGameStrategicResourcesInfo() => Resources;

    /// <summary>
    /// The result wraps the given stock and doesn't copy it, so later changes to the stock show in
    /// it, and ChangeResourceCount writes back to the stock.
    /// </summary>
    public GameStrategicResourceData? GetGameStrategicResourceData(string playerKey, PlayerGameStrategicResourceData stock) =>
        GetGameStrategicResourceInfo(stock.Key) is { } info ? new GameStrategicResourceData(info, stock) : null;

    public GameUpgradeData GetBoostProductionUpgradeData() => CurrentSettingsData.BoostResourcesUpgradeData;

    public int GetBaseResourcesStorageCapacity(string key) => GetGameStrategicResourceInfo(key)?.StorageCapacity ?? 0;

    /// <summary>
    /// An unknown key gets the default of a new info, 10 seconds, and not 0 as with price and
    /// capacity.
    /// </summary>
    public float GetResourceTickCooldown(string key) =>
        GetGameStrategicResourceInfo(key)?.ProductionCooldown ?? new GameStrategicResourceInfo().ProductionCooldown;

    public float GetResourcePrice(string key) => GetGameStrategicResourceInfo(key)?.Price ?? 0;

    public float GetBuyMoneyPriceModifier() => CurrentSettingsData.BuyMoneyPriceModifier;

    public IReadOnlyList<ResourceTypeCountPair> GetStartResourcesByBaseIncome(float income)
    {
        // The first band in the order of the data wins. With bands of 1 to 2 and 2 to 3, an income
        // of 2 takes the one that is listed first.
        var band = CurrentSettingsData.CountriesResourcesBalance.Find(band => band.MinIncome <= income && income <= band.MaxIncome);
        if (band != null)
            return band.ResourcesTypeCountPair;

        // An income between or outside the bands is logged, and the country gets no starting
        // resources instead of an exception.
        LoggingSystem.LogError(
            $"[StrategicResourcesData] Could not find strategic resources settings for income : {income}", LogChannel.Data);
        return [];
    }

    /// <summary>
    /// Draws with replacement, so count may be larger than the number of candidates. Three draws of
    /// a, b and a give a with 2 and b with 1; the counts add up to count, or the list is empty when
    /// no resource has the rarity.
    /// </summary>
    public List<ResourceKeyCountPair> GetRandomResourcesByRarity(ResourceRarity rarity, int count)
    {
        var candidates = Resources.FindAll(resource => resource.Rarity == rarity);
        var drawn = new List<ResourceKeyCountPair>();

        // The check on candidates keeps the random source from being asked for an index into an
        // empty list.
        for (var i = 0; i < count && candidates.Count > 0; i++)
        {
            var key = candidates[_random.Int(0, candidates.Count)].Key;
            if (drawn.Find(pair => pair.ResourceKey == key) is { } again)
                again.ResourceCount++;
            else
                drawn.Add(new ResourceKeyCountPair { ResourceKey = key, ResourceCount = 1 });
        }

        return drawn;
    }

    /// <summary>
    /// Resources.Count is never less than what the price filter leaves, so the draw asks for all of
    /// the matches.
    /// </summary>
    public List<IGameStrategicResourceInfo> GetRandomAllGameStrategicResourcesInfoWherePriceLower(int price) =>
        [.. _random.Draw(Resources.FindAll(resource => resource.Price <= price), Resources.Count)];

    public override void CheckAndUpdatedSettingsData()
    {
        // Without this, a second run would report each key as a duplicate and keep serving the
        // infos of the former settings.
        _byKey.Clear();
        foreach (var resource in Resources)
        {
            // Icons are not part of the JSON, so they have to be set again on each newly loaded
            // info.
            resource.Icon = Pictures.Get(resource.Key, "resource");
            // A later duplicate stays out of the index only; it remains in Resources and can still
            // be listed or drawn.
            if (!_byKey.TryAdd(resource.Key, resource))
                LoggingSystem.LogError($"'{resource.Key}' stands twice in {GetSaveFileName()}; the first counts.", LogChannel.Data);
        }

        var boost = CurrentSettingsData.BoostResourcesUpgradeData;
        boost.Icon = Pictures.Get(boost.Key, "upgrade");
    }
}
