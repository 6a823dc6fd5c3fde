using Foundation.Randoms;
using Foundation.Services;
using Foundation.Values;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.World.Players;
using Game.World.Records;

namespace Game.Military.Treasures;

/// <summary>What one drum of a treasure shows. Money and its multiplier name no resource.</summary>
public readonly record struct SlotResult(int Value, string ResourceKey = "", Picture? Icon = null);

/// <summary>
/// Draws what is in an opened treasure: three resources, two sums of money, and by how much these are multiplied. The player owns what was
/// drawn last, and finds it in his save until it is paid.
/// </summary>
public interface ISubmarineLootSlotsService
{
    SlotResult[] GenerateSlotResults();

    /// <summary>What was drawn last. Null when that is paid.</summary>
    SlotResult[]? GetOpenedTreasure();

    SlotResult GetRandomResourceValue();

    SlotResult GetRandomMoneyValue();

    SlotResult GetRandomMultiplierValue();

    /// <summary>How many of the resources drawn last find no room in the player's stores. They are lost.</summary>
    int CountWithoutRoom();

    /// <summary>What lies in a treasure on average, without its goods.</summary>
    double UsualMoney { get; }

    /// <summary>Pays what was drawn last, once.</summary>
    void GiveRewardToPlayer();
}

/// <inheritdoc cref="ISubmarineLootSlotsService"/>
public sealed partial class SubmarineLootSlotsService : ISubmarineLootSlotsService
{
    [Service] private ISubmarineLootDataService _data;
    [Service] private IStrategicResourcesDataManager _goods;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWorldPlayersManager _players;
    [Service] private IRandomSource _random;

    public double UsualMoney => _data.GetMoneyAmountRange() is var (least, most) && _data.GetMoneyModifierRange() is var (once, often)
        ? (least + most) * (once + often) / 2.0
        : 0;

    public SlotResult[] GenerateSlotResults()
    {
        SlotResult[] results =
        [
            DrawResource(), DrawResource(), DrawResource(),
            DrawMoney(), DrawMoney(),
            DrawMultiplier(),
        ];
        _players.GetMyPlayerData().OpenedTreasure = new OpenedTreasureData
        {
            Resources = [.. results[..3].Select(result => new ResourceKeyCountPair
            {
                ResourceKey = result.ResourceKey,
                ResourceCount = result.Value,
            })],
            Money = (double)(results[3].Value + results[4].Value) * results[5].Value,
            MoneyDrums = [.. results[3..].Select(result => result.Value)],
        };
        return results;
    }

    public SlotResult[]? GetOpenedTreasure()
    {
        if (_players.GetMyPlayerData().OpenedTreasure is not { } treasure)
            return null;

        // Old saves know only the sum.
        List<int> money = treasure.MoneyDrums.Count > 0 ? treasure.MoneyDrums : [(int)treasure.Money, 0, 1];
        return
        [
            .. treasure.Resources.Select(found => new SlotResult(
                found.ResourceCount, found.ResourceKey, _goods.GetGameStrategicResourceInfo(found.ResourceKey)?.Icon)),
            .. money.Select(value => new SlotResult(value)),
        ];
    }

    public SlotResult GetRandomResourceValue() => DrawResource();

    public SlotResult GetRandomMoneyValue() => DrawMoney();

    public SlotResult GetRandomMultiplierValue() => DrawMultiplier();

    public int CountWithoutRoom() =>
        (_players.GetMyPlayerData().OpenedTreasure?.Resources ?? []).GroupBy(pair => pair.ResourceKey, pair => pair.ResourceCount)
            .Sum(found => Math.Clamp(
                (_resources.GetResourceByKey(found.Key)?.Count ?? 0) + found.Sum() - _resources.GetResourcesStorageCapacity(found.Key),
                0,
                found.Sum()));

    public void GiveRewardToPlayer()
    {
        var me = _players.GetMyPlayerData();
        if (me.OpenedTreasure is not { } treasure)
            return;

        me.OpenedTreasure = null;
        _economy.AddMoneyToPlayer(me, treasure.Money);
        foreach (var found in treasure.Resources)
            _resources.AddStrategicResourceToCountry(me.BaseCountryKey, found.ResourceKey, found.ResourceCount);
    }

    private SlotResult DrawResource()
    {
        var resource = _random.RandomItem(_goods.GetAllGameStrategicResourcesInfo());
        return new SlotResult(Draw(_data.GetResourcesAmountRange()), resource.Key, resource.Icon);
    }

    private SlotResult DrawMoney() => new(Draw(_data.GetMoneyAmountRange()));

    private SlotResult DrawMultiplier() => new(Draw(_data.GetMoneyModifierRange()));

    private int Draw((int Min, int Max) range) => _random.IntInclusive(range.Min, range.Max);
}
