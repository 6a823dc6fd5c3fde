using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Shops;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Economy;

public sealed class ResourcesTests : IDisposable
{
    private const string Seller = "france_country_ai_player";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;
    private readonly string _made;
    private readonly IWorldStrategicResourcesManager _resources;
    private readonly IStrategicResourcesTradingService _trade;

    public ResourcesTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
        _made = BuildFactory(_world);
        _resources = _world.Get<IWorldStrategicResourcesManager>();
        _trade = _world.Get<IStrategicResourcesTradingService>();
    }

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Stores_take_what_finds_room_and_give_what_is_there()
    {
        var steel = _resources.GetResourceByKey(ResourceKeys.Steel)!;
        var room = _resources.GetResourcesStorageCapacity(ResourceKeys.Steel);
        var heard = new List<string>();
        _resources.OnCountryResourceAdded += (_, amount) => heard.Add($"+{amount}");
        _resources.OnCountryResourceSpent += (_, amount) => heard.Add($"-{amount}");
        steel.Count = room - 10;

        _resources.AddStrategicResourceToCountry(_me.BaseCountryKey, ResourceKeys.Steel, 30);
        _resources.AddStrategicResourceToCountry(_me.BaseCountryKey, ResourceKeys.Steel, 30);
        Assert.Equal(room, steel.Count);

        _resources.RemoveStrategicResourceFromCountry(_me.BaseCountryKey, ResourceKeys.Steel, room + 5);
        Assert.Equal(0, steel.Count);
        Assert.Equal(["+10", $"-{room + 5}"], heard);
        Assert.Equal(
            0,
            _world.Get<IWorldCountriesManager>().GetCountryGameData(_me.BaseCountryKey)!.GetStrategicResource(ResourceKeys.Steel)!.Count);
    }

    [Fact]
    public void A_bonus_on_stores_and_factories_ends_when_it_is_taken_back()
    {
        var store = _world.Get<IWorldModificatorsManager>();
        var before = (_resources.GetResourcesStorageCapacity(_made), _resources.GetResourceIncomePerTick(_made));
        var room = new TagsFloatModificator(FloatModificatorOperation.Multiply, 1, 0, TagSets.ResourceStorage);
        var speed = new TagsFloatModificator(FloatModificatorOperation.Add, 3, 0, [.. TagSets.ResourceSpeed, _made]);

        store.AddModificators(_me.Key, [room, speed], isCanDublicate: false);
        Assert.Equal(
            (2 * before.Item1, before.Item2 + 3),
            (_resources.GetResourcesStorageCapacity(_made), _resources.GetResourceIncomePerTick(_made)));

        store.RemoveModificators(_me.Key, [room, speed]);
        Assert.Equal(before, (_resources.GetResourcesStorageCapacity(_made), _resources.GetResourceIncomePerTick(_made)));
    }

    [Fact]
    public void A_factory_delivers_each_round_and_more_with_each_boost_that_is_bought()
    {
        var stock = _resources.GetResourceByKey(_made)!;
        stock.Count = 0;
        _world.Play(stock.ProductionCooldown);
        Assert.Equal(1, stock.Count);

        var shop = _world.Get<IWorldCountryShop>();
        var boost = new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.BoostResources);
        var price = shop.Look(boost).Price;
        _me.Balance = price - 1;
        Assert.False(shop.Buy(boost));
        _me.Balance = price;
        Assert.True(shop.Buy(boost));
        Assert.Equal(0, _me.Balance);

        _world.Play(stock.ProductionCooldown);
        Assert.Equal(3, stock.Count);

        _me.Balance = 1e6;
        while (shop.Buy(boost)) { }

        Assert.Equal(OfferState.Highest, shop.Look(boost).State);
    }

    [Fact]
    public void Factories_of_a_colony_deliver_home_until_it_is_lost()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ColonizeCountry(_me, "cuba_country");
        _world.Tick();
        var factory =
            _world.Get<IWorldProductionsManager>().GetCountryProductionBuildingGameData("cuba_country", BuildingKeys.Industries[0])!;
        var before = _resources.GetResourceIncomePerTick(factory.ResourceKey);

        Assert.True(_world.Get<IWorldCountryShop>().Buy(new CountryProductionBuildingShopItemData("cuba_country", factory.Key)));
        Assert.Equal(before + 1, _resources.GetResourceIncomePerTick(factory.ResourceKey));

        countries.FreeCountry("cuba_country", liberatorPlayerKey: null);
        _world.Tick();
        Assert.Equal(before, _resources.GetResourceIncomePerTick(factory.ResourceKey));
    }

    [Fact]
    public void A_seller_has_only_so_much_until_his_stores_are_full_again()
    {
        var (dear, cheap) = (SoldByFrance(0), SoldByFrance(1));
        var price = _trade.GetPriceForResourceToMyPlayer(dear, Seller);
        var most = _trade.GetBoughtResourceCountToMyPlayer(dear, Seller).Most;
        _resources.GetResourceByKey(dear)!.Count = 0;
        _me.Balance = 1e6;

        var bought = 0;
        while (_trade.TryBuyResourcesFromCountryToMyPlayer(dear, Seller))
            bought++;

        Assert.Equal((most, most), (bought, _resources.GetResourceByKey(dear)!.Count));
        Assert.Equal(1e6 - most * price, _me.Balance, 0.01);

        // Buying something else doesn't stop the refill.
        Assert.True(_trade.TryBuyResourcesFromCountryToMyPlayer(cheap, Seller));
        var seconds = _world.Get<IDiplomacyDataService>().GetReplenishCooldown();
        _world.Play(seconds / 2);
        Assert.Equal(seconds / 2, _trade.GetResourcesTimerToMyPlayer(Seller), 1.0);
        Assert.False(_trade.CanBuyToMyPlayer(dear, Seller));

        _world.Play(seconds / 2 + 1);
        Assert.Equal((0, most), _trade.GetBoughtResourceCountToMyPlayer(dear, Seller));
    }

    [Fact]
    public void Missing_resources_are_bought_from_the_cheapest_seller_or_not_at_all()
    {
        var key = SoldByFrance(0);
        var (countries, relations) = (_world.Get<IWorldCountriesManager>(), _world.Get<IDiplomaticRelationsService>());
        var other = countries.GetAllWorldCountriesData().First(country =>
            country.Key != "france_country"
                && country.CurrentOwnerPlayerKey != _me.Key
                && country.StrategicResources.StrategicResources.Exists(sold => sold.Key == key));
        var most = _trade.GetBoughtResourceCountToMyPlayer(key, Seller).Most;
        Assert.Empty(_trade.FindDeals([(key, 1)]));

        countries.ExploreCountry(_me.Key, "france_country");
        countries.ExploreCountry(_me.Key, other.Key);
        relations.SetRelationValueFromTo(other.CurrentOwnerPlayerKey!, _me.Key, 80, isBothWays: true);

        // Friends send presents.
        _resources.GetResourceByKey(key)!.Count = 0;
        var deals = _trade.FindDeals([(key, most + 3)]);
        Assert.Equal([(other.CurrentOwnerPlayerKey!, most), (Seller, 3)], deals.Select(deal => (deal.SellerKey, deal.Count)));
        Assert.Empty(_trade.FindDeals([(key, 2 * most + 1)]));

        var price = deals.Sum(deal => deal.Price);
        _me.Balance = price - 0.5;
        Assert.False(_trade.Buy(deals));
        _me.Balance = price + 0.5;
        Assert.True(_trade.Buy(deals));
        Assert.Equal((most + 3, 0.5), (_resources.GetResourceByKey(key)!.Count, Math.Round(_me.Balance, 2)));
    }

    [Fact]
    public void Nothing_is_bought_without_room_or_money_and_lessons_are_free()
    {
        var key = SoldByFrance(0);
        var stock = _resources.GetResourceByKey(key)!;
        stock.Count = _resources.GetResourcesStorageCapacity(key);
        _me.Balance = 1000;
        Assert.False(_trade.TryBuyResourcesFromCountryToMyPlayer(key, Seller));

        stock.Count = 0;
        _me.Balance = 0.5;
        Assert.False(_trade.TryBuyResourcesFromCountryToMyPlayer(key, Seller));
        Assert.False(_trade.TryBuyResourcesFromCountryToMyPlayer(key, _me.Key));
        Assert.Equal((0, 0.5, 0), (stock.Count, _me.Balance, _trade.GetBoughtResourceCountToMyPlayer(key, Seller).Bought));

        _world.Get<ITutorialService>().InvokeTutorial(TutorialType.Basic);
        Assert.True(_trade.TryBuyResourcesFromCountryToMyPlayer(key, Seller));
        Assert.Equal((1, 0.5), (stock.Count, _me.Balance));
    }

    [Fact]
    public void A_present_by_chance_is_split_without_a_rest()
    {
        for (var i = 0; i < 20; i++)
        {
            var shares = _resources.GetRandomStrategicResourcesToCountry(_me.Key, 50);
            Assert.InRange(shares.Sum(share => share.Count), 50, 60);
        }

        Assert.Equal("", _resources.AddRandomStrategicResourceToCountry(_me.BaseCountryKey, "nobody", 5));
    }

    private string SoldByFrance(int index) =>
        _world.Get<IWorldCountriesManager>().GetCountryData("france_country")!.StrategicResources.StrategicResources[index].Key;

    /// <returns>The resource that it makes.</returns>
    internal static string BuildFactory(PlayedWorld world)
    {
        var factory = new CountryProductionBuildingShopItemData(PaperGame.Home, BuildingKeys.Industries[0]);
        world.Get<IGameplayEconomyManager>().AddMoneyToMainPlayer(1e6);
        Assert.True(world.Get<IWorldCountryShop>().Buy(factory));
        return world.Get<IWorldProductionsManager>().GetCountryProductionBuildingGameData(
            factory.CountryKey, factory.BuildingKey)!.ResourceKey;
    }
}
