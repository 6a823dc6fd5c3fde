using Foundation.Randoms;
using Game.Economy.Resources;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Military;

public sealed class WarLootTests
{
    private readonly IWorldStrategicResourcesManager _resources = StandIn.For<IWorldStrategicResourcesManager>();
    private readonly WarLootService _loot = new();

    public WarLootTests()
    {
        var data = StandIn.For<IWarLootDataService>();
        StandIn.Answer(data, nameof(data.GetWarLootData), _ => new WarLootData());
        _loot.Construct(_resources, data, new RandomSource(1));
    }

    [Theory]
    [InlineData(999, true, ResourceRarity.Common, 9, 1)]
    [InlineData(1000, true, ResourceRarity.Common, 7, 14)]
    [InlineData(1499, true, ResourceRarity.Epic, 5, 2)]
    [InlineData(1000, true, ResourceRarity.Epic, 7, 4)]
    [InlineData(2600, true, ResourceRarity.Rare, 20, 26)]
    [InlineData(2600, false, ResourceRarity.Common, 9, 12)]
    [InlineData(1000, true, ResourceRarity.Common, 0, 1)]
    [InlineData(1000, true, ResourceRarity.Common, int.MaxValue, 50)]
    [InlineData(1000, true, ResourceRarity.None, 10, 2)]
    public void Loot_grows_with_what_was_lost_and_what_is_there(int losses, bool isWin, ResourceRarity rarity, int stock, int expected)
    {
        StandIn.Answer(_resources, nameof(_resources.GetPlayerAllStrategicResources), _ => new List<IGameStrategicResourceData>
        {
            new GameStrategicResourceData(new GameStrategicResourceInfo { Key = "oil", Rarity = rarity }, stock),
        });

        Assert.Equal(expected, Assert.Single(_loot.GetResourcesAmount(Battle(losses, isWin))).Count);
    }

    [Fact]
    public void Only_what_finds_room_at_home_counts_as_loot()
    {
        var stock = 8;
        StandIn.Answer(
            _resources, nameof(_resources.GetCountryAllStrategicResourcesDictionary), _ => new Dictionary<string, int> { ["oil"] = stock });
        StandIn.Answer(_resources, nameof(_resources.AddStrategicResourceToCountry), gift => stock = Math.Min(10, stock + (int)gift[2]!));
        var oil = new GameStrategicResourceData(new GameStrategicResourceInfo { Key = "oil" }, 5);

        _loot.AddLootResources([oil], "spain_country");

        Assert.Equal(2, oil.Count);
    }

    private static CountriesBattleResultData Battle(int losses, bool isWin) => new(
        new CountryBattleResultData(new GameCountryData())
        {
            IsWin = isWin,
            ArmiesBattlesResults = [new CountryArmyBattleResultData(new GameCountryArmyData(new GameAbstractArmyData()), [new(
                new GameArmyUnitData(), losses)])],
        },
        new CountryBattleResultData(new GameCountryData { BaseOwnerKey = "france_country" }));
}
