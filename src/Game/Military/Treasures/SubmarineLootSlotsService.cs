using Foundation.Randoms;
using Foundation.Values;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Rewards;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Game.Military.Treasures;

/// <summary>What one drum of a treasure shows. Money and its multiplier name no resource.</summary>
public readonly record struct SlotResult(int Value, string ResourceKey = "", Picture? Icon = null);

/// <summary>
/// Draws what is in an opened treasure: three resources, two sums of money, and by how much these are multiplied. The player owns what was drawn
/// last, and finds it in his save until it is paid.
/// </summary>
public interface ISubmarineLootSlotsService
{
    SlotResult[] GenerateSlotResults();

    SlotResult GetRandomResourceValue();

    SlotResult GetRandomMoneyValue();

    SlotResult GetRandomMultiplierValue();

    /// <summary>How many of the resources drawn last find no room in the player's stores, and what they are sold for instead.</summary>
    (int Count, double Money) GetWithoutRoom();

    /// <summary>What lies in a treasure on average, without its goods.</summary>
    double UsualMoney { get; }

    /// <summary>Pays what was drawn last, once.</summary>
    /// <returns>What he has got: the goods that found room, and the money with that for the others.</returns>
    OpenedTreasureData? GiveRewardToPlayer();
}

/// <inheritdoc cref="ISubmarineLootSlotsService"/>
public sealed class SubmarineLootSlotsService : ISubmarineLootSlotsService
{
    /// <summary>
    /// Each of the two sums of a usual treasure is worth at least so many seconds of income, before it is multiplied: to an empire, too, it is worth
    /// the way, and no drum shows the same sum again and again.
    /// </summary>
    private const double UsualSeconds = 4;

    private ISubmarineLootDataService _data = null!;
    private IStrategicResourcesDataManager _goods = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private IWorldPlayersManager _players = null!;
    private GiftMoney _gifts = null!;
    private IRandomSource _random = null!;

    public void Construct(
        ISubmarineLootDataService data,
        IStrategicResourcesDataManager goods,
        IGameplayEconomyManager economy,
        IWorldStrategicResourcesManager resources,
        IWorldPlayersManager players,
        GiftMoney gifts,
        IRandomSource random)
    {
        _data = data;
        _goods = goods;
        _economy = economy;
        _resources = resources;
        _players = players;
        _gifts = gifts;
        _random = random;
    }

    public double UsualMoney => _data.GetMoneyAmountRange() is var (least, most) && _data.GetMoneyModifierRange() is var (once, often)
        ? 2 * _gifts.Reward((least + most) / 2.0, UsualSeconds) * (once + often) / 2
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
            Resources = [.. results[..3].Select(result => new ResourceKeyCountPair { ResourceKey = result.ResourceKey, ResourceCount = result.Value })],
            Money = (double)(results[3].Value + results[4].Value) * results[5].Value,
        };
        return results;
    }

    public SlotResult GetRandomResourceValue() => DrawResource();

    public SlotResult GetRandomMoneyValue() => DrawMoney();

    public SlotResult GetRandomMultiplierValue() => DrawMultiplier();

    public (int Count, double Money) GetWithoutRoom()
    {
        var (count, money) = (0, 0.0);
        foreach (var found in _players.GetMyPlayerData().OpenedTreasure?.Resources.GroupBy(pair => pair.ResourceKey) ?? [])
        {
            var (sum, stock) = (found.Sum(pair => pair.ResourceCount), _resources.GetResourceByKey(found.Key)?.Count ?? 0);
            var left = Math.Clamp(stock + sum - _resources.GetResourcesStorageCapacity(found.Key), 0, sum);
            count += left;
            money += left * _goods.GetResourcePrice(found.Key);
        }

        return (count, money);
    }

    public OpenedTreasureData? GiveRewardToPlayer()
    {
        var me = _players.GetMyPlayerData();
        if (me.OpenedTreasure is not { } treasure)
            return null;

        treasure.Money += GetWithoutRoom().Money;
        me.OpenedTreasure = null;
        _economy.AddMoneyToPlayer(me, treasure.Money);
        foreach (var found in treasure.Resources)
            found.ResourceCount = _resources.AddStrategicResourceToCountry(me.BaseCountryKey, found.ResourceKey, found.ResourceCount);

        return treasure;
    }

    private SlotResult DrawResource()
    {
        var resource = _random.RandomItem(_goods.GetAllGameStrategicResourcesInfo());
        return new SlotResult(Draw(_data.GetResourcesAmountRange()), resource.Key, resource.Icon);
    }

    private SlotResult DrawMoney()
    {
        var (least, most) = _data.GetMoneyAmountRange();
        var drawn = Draw((least, most));
        return new((int)_gifts.Reward(drawn, UsualSeconds * drawn * 2 / (least + most)));
    }

    private SlotResult DrawMultiplier() => new(Draw(_data.GetMoneyModifierRange()));

    private int Draw((int Min, int Max) range) => _random.IntInclusive(range.Min, range.Max);
}
