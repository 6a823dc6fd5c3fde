/*
 * Describes the resource catalogue as it is read from JSON and checks its content. Check first
 * compares the keys with ResourceKeys, then looks at each resource, and at last at the settings
 * that all resources share: prices, income bands and the upgrade. It asks for more than IsValidate
 * does: a price or a buying modifier of 0 passes there but is reported here.
 */
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.Texts;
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

    [JsonIgnore]
    public bool IsValidate =>
        BuyMoneyPriceModifier >= 0
        && BoostResourcesUpgradeData.HasSoundPrices()
        && GameStrategicResourceInfos is { Count: > 0 }
        && GameStrategicResourceInfos.TrueForAll(resource => resource.Price >= 0);
}

/// <summary>Which resources countries of a certain wealth start with. Both ends of the range belong to it.</summary>
public sealed class CountryResourcesByIncomeData
{
    public float MinIncome { get; set; }
    public float MaxIncome { get; set; }
    public List<ResourceTypeCountPair> ResourcesTypeCountPair { get; set; } = [];
}

/// <summary>How many resources of a rarity.</summary>
public sealed class ResourceTypeCountPair
{
    public ResourceRarity ResourceRarity { get; set; }
    public int ResourceCount { get; set; }
}

/// <summary>Checks the catalogue of resources.</summary>
public sealed class StrategicResourcesCheck : ContentCheck
{
    /// <summary>The price of a resource that can serve as a small reward of trading missions.</summary>
    private const float CheapPrice = 5;

    protected override string FileName => "JSON/StrategicResourcesData.json";

    protected override void Check()
    {
        var data = Content.Read<GameStrategicResourcesData>(FileName);
        var keys = data.GameStrategicResourceInfos.ConvertAll(resource => resource.Key);
        RequireUnique(keys);
        // Takes the difference both ways: with a and b in the file and b and c in ResourceKeys, it
        // reports a and c. Except drops repeated keys, so only RequireUnique can notice a
        // duplicate.
        foreach (var key in keys.Except(ResourceKeys.All).Concat(ResourceKeys.All.Except(keys)))
            Report(key, "has to stand both here and in ResourceKeys");

        foreach (var resource in data.GameStrategicResourceInfos)
        {
            Require(
                resource is { Price: > 0, StorageCapacity: > 0, ProductionCooldown: > 0, Rarity: not ResourceRarity.None },
                resource.Key,
                "needs price, storage, cooldown and rarity");
            RequireText(resource.Key, $"{LocCategory.RESOURCES}/{resource.Key}_name");
            RequirePicture(resource.Key);
        }

        // One cheap resource is enough, and a price of exactly 5 counts as cheap.
        Require(
            data.GameStrategicResourceInfos.Exists(resource => resource.Price <= CheapPrice),
            FileName,
            $"needs a resource for {CheapPrice} or less");
        Require(data.BuyMoneyPriceModifier > 0, nameof(data.BuyMoneyPriceModifier), "has to be above 0, or buying abroad is free");

        // Adding 0.1f over and over drifts from exact tenths: the ninth step lands just above 1.9.
        // Bands of 1 to 1.9 and 2 to 3 would therefore be reported, while 1 to 2 and 2 to 3 leave
        // no gap. Neighbouring bands should share their ends.
        for (var income = 1f; income <= 5; income += 0.1f)
            Require(
                data.CountriesResourcesBalance.Exists(band => band.MinIncome <= income && income <= band.MaxIncome),
                nameof(data.CountriesResourcesBalance),
                $"says nothing about an income of {income:0.0}");

        RequireTrack(data.BoostResourcesUpgradeData, UpgradeKeys.BoostResources, firstLevel: 0);
    }
}
