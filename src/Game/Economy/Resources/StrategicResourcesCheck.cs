using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Rewards.Managers;
using Game.Texts;

namespace Game.Economy.Resources;

/// <summary>Checks the catalogue of resources.</summary>
public sealed class StrategicResourcesCheck : ContentCheck
{
    /// <summary>Trading missions need something small to give as a reward.</summary>
    private const float CheapPrice = 5;

    protected override string FileName => "JSON/StrategicResourcesData.json";

    protected override void Check()
    {
        var data = Content.Read<GameStrategicResourcesData>(FileName);
        var keys = data.GameStrategicResourceInfos.ConvertAll(resource => resource.Key);
        RequireUnique(keys);
        foreach (var key in keys.Except(ResourceKeys.All).Concat(ResourceKeys.All.Except(keys)))
            Report(key, "has to stand both here and in ResourceKeys");

        foreach (var resource in data.GameStrategicResourceInfos)
        {
            Require(resource is { Price: > 0, StorageCapacity: > 0, ProductionCooldown: > 0, Rarity: not ResourceRarity.None }, resource.Key, "needs price, storage, cooldown and rarity");
            RequireText(resource.Key, $"{LocCategory.RESOURCES}/{resource.Key}_name");
            RequirePicture(resource.Key);
        }

        Require(data.GameStrategicResourceInfos.Exists(resource => resource.Price <= CheapPrice), FileName, $"needs a resource for {CheapPrice} or less");
        Require(data.BuyMoneyPriceModifier > 0, nameof(data.BuyMoneyPriceModifier), "has to be above 0, or buying abroad is free");

        for (var income = 1f; income <= 5; income += 0.1f)
            Require(data.CountriesResourcesBalance.Exists(band => band.MinIncome <= income && income <= band.MaxIncome), nameof(data.CountriesResourcesBalance), $"says nothing about an income of {income:0.0}");

        RequireTrack(data.BoostResourcesUpgradeData, UpgradeKeys.BoostResources, firstLevel: 0);
    }
}
