/*
 * Holds the catalogue of resources together with the income bands, the upgrade and the trade
 * settings that go with it, and tells through IsValidate whether the loaded values are fit for
 * use.
 */
using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Resources;

/// <summary>The catalogue of strategic resources.</summary>
public sealed class GameStrategicResourcesData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<GameStrategicResourceInfo> GameStrategicResourceInfos { get; set; } = [];
    public List<CountryResourcesByIncomeData> CountriesResourcesBalance { get; set; } = [];
    public int TickTime { get; set; }

    /// <summary>What buying abroad costs, as a multiple of the price.</summary>
    public float BuyMoneyPriceModifier { get; set; }

    public int ResourceStorageCapacity { get; set; }
    public GameUpgradeData BoostResourcesUpgradeData { get; set; } = new();

    /// <summary>
    /// The pattern turns down a null list as well as an empty one before TrueForAll runs; a price
    /// of 0 still passes.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate =>
        BuyMoneyPriceModifier >= 0
        && BoostResourcesUpgradeData.HasSoundPrices()
        && GameStrategicResourceInfos is { Count: > 0 }
        && GameStrategicResourceInfos.TrueForAll(resource => resource.Price >= 0);
}
