using Foundation.Randoms;
using Foundation.Services;
using Game.Economy.Resources;

namespace Game.Military.War;

/// <summary>What the player's soldiers carry home from a battle.</summary>
public interface IWarLootService
{
    /// <summary>The more he has lost, the more he takes. The country that was fought for keeps all of its own.</summary>
    List<IGameStrategicResourceData> GetResourcesAmount(CountriesBattleResultData? battle);

    /// <summary>Afterwards the loot holds only what has found room.</summary>
    void AddLootResources(IReadOnlyList<IGameStrategicResourceData> loot, string countryKey);
}

/// <inheritdoc cref="IWarLootService"/>
public sealed partial class WarLootService : IWarLootService
{
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWarLootDataService _data;
    [Service] private IRandomSource _random;

    public List<IGameStrategicResourceData> GetResourcesAmount(CountriesBattleResultData? battle)
    {
        if (battle?.DefenceCountryBattleResult.MainCountry.BaseOwnerKey is not { } baseOwner
            || _resources.GetPlayerAllStrategicResources(baseOwner) is not { Count: > 0 } found)
            return [];

        var settings = _data.GetWarLootData();
        var attacker = battle.AttackCountryBattleResult;
        var losses = attacker.GetTotalArmiesLosses();
        return losses < settings.MinLosses
            ? [new GameStrategicResourceData(found[_random.Int(0, found.Count)].Info, 1)]
            : found.ConvertAll<IGameStrategicResourceData>(resource =>
                new GameStrategicResourceData(resource.Info, GetAmount(settings, resource, losses, attacker.IsWin)));
    }

    public void AddLootResources(IReadOnlyList<IGameStrategicResourceData> loot, string countryKey)
    {
        foreach (var resource in loot)
        {
            var before = GetStock(countryKey, resource.Key);
            _resources.AddStrategicResourceToCountry(countryKey, resource.Key, resource.Count);
            resource.ChangeResourceCount(GetStock(countryKey, resource.Key) - before);
        }
    }

    private static int GetAmount(WarLootData settings, IGameStrategicResourceData resource, int losses, bool isWin)
    {
        var multiplier = resource.Info.Rarity switch
        {
            ResourceRarity.Common => settings.CommonMultiplier,
            ResourceRarity.Rare => settings.RareMultiplier,
            ResourceRarity.Epic => settings.EpicMultiplier,
            _ => settings.EpicMultiplier * 0.5f,
        };
        var steps = (losses - settings.MinLosses) / settings.LossStep;
        var amount =
            (settings.AdditionalLossStepMultiplier * steps + 1) * (multiplier * resource.Count) / (isWin ? 1 : settings.LoseDivider);
        return (int)Math.Clamp(Math.Round((double)amount), 1, settings.MaxResourceLoot);
    }

    private int GetStock(string countryKey, string resourceKey) =>
        _resources.GetCountryAllStrategicResourcesDictionary(countryKey).GetValueOrDefault(resourceKey);
}
