/*
 * Tests factories and public buildings from the purchase to the income they bring, through the
 * shop, the managers of a played world and the player's balance. The player starts each test with
 * a million and his home country; the colony belongs to him only where a test conquers it. Most
 * tests read a price or a promised income first, then buy, and compare the balance and income
 * afterwards, so those readings must stay ahead of the purchase. The game outlives the world
 * played on it, which lets one test dispose the world and load it again.
 */
using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Science;
using Game.Economy.Shops;
using Game.NewGame.CustomGames;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Economy;

public sealed class FactoriesTests : IDisposable
{
    private const string Home = PaperGame.Home;
    private const string Colony = "cuba_country";

    private static readonly string First = BuildingKeys.Industries[0];
    private static readonly string Second = BuildingKeys.Industries[1];

    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    /// <summary>
    /// Not readonly, because the loading test puts a second world in its place.
    /// </summary>
    private PlayedWorld _world;

    public FactoriesTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _me = _game.World.Player!;
        _me.Balance = 1_000_000;
    }

    /// <summary>
    /// Asked for anew each time, so that after loading it comes from the new world and not from the
    /// disposed one.
    /// </summary>
    private IWorldCountryShop Shop => _world.Get<IWorldCountryShop>();

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me);

    /// <summary>Before what leaders and banks add to it.</summary>
    private float FactoriesIncome => _world.Get<IWorldCountriesManager>().GetCountryIncome(Home).ProductionIncome;

    public void Dispose()
    {
        // Disposes the world in use at the end; a test that replaces the world disposes the
        // earlier one itself.
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_new_factory_costs_what_is_written_on_it_and_earns_what_was_promised()
    {
        // A factory that isn't built yet already tells what it would earn, while the country's
        // production income is still 0.
        var factory = Factory(Home, First);
        var (promised, before) = (factory.CurrentIncomePerSecond, Income);
        Assert.Equal(0, FactoriesIncome);
        var price = Shop.Look(new CountryProductionBuildingShopItemData(Home, First)).Price;

        // Two clicks in the same frame.
        Assert.True(Shop.Buy(new CountryProductionBuildingShopItemData(Home, First)));
        Assert.False(Shop.Buy(new CountryProductionBuildingShopItemData(Home, First)));

        Assert.True(factory.IsBuilded);
        Assert.Equal(1_000_000 - price, _me.Balance, 0.001);
        Assert.Equal(promised, FactoriesIncome, 0.001);
        // The player's whole income also holds what leaders and banks add, so only its rise is
        // checked here; the exact sum is compared on the country's income.
        Assert.True(Income > before);
    }

    [Fact]
    public void Each_level_adds_what_was_promised_until_the_country_allows_no_more()
    {
        var factory = Factory(Home, First);
        // Without a factory there is nothing to upgrade, and the shop reports that as Highest too.
        // The loop below would end at once if the factory weren't bought first.
        Assert.Equal(OfferState.Highest, Shop.Look(LevelOf(factory.SpeedIncomeUpgrade.Key)).State);
        Shop.Buy(new CountryProductionBuildingShopItemData(Home, First));

        foreach (var track in new[] { factory.CapacityIncomeUpgrade, factory.SpeedIncomeUpgrade })
        {
            // A new factory stands at level 0, so the first purchase must lead to level 1, and the
            // counter keeps step with the track from there.
            for (var level = 1; Shop.Look(LevelOf(track.Key)).State != OfferState.Highest; level++)
            {
                // Refilled on each round so that only the limit of the country can end the loop,
                // not a lack of money.
                _me.Balance = 1_000_000_000;
                // The gain is that of the level about to be bought; read after the purchase it
                // would belong to the one after it.
                var (income, gain, balance) = (factory.CurrentIncomePerSecond, factory.GetGainOfNextLevel(track), _me.Balance);
                var price = Shop.Look(LevelOf(track.Key)).Price;
                Assert.True(Shop.Buy(LevelOf(track.Key)));

                Assert.True(gain > 0);
                Assert.Equal(income + gain, factory.CurrentIncomePerSecond, 0.001);
                Assert.Equal(balance - price, _me.Balance, 0.001);
                Assert.Equal(level, track.CurrentUpgradeLevel);
            }

            Assert.Equal(0, factory.GetGainOfNextLevel(track));
            Assert.False(Shop.Buy(LevelOf(track.Key)));
        }

        // The capacity track must stop exactly at the limit set for this country and industry, not
        // just somewhere.
        Assert.Equal(
            _game.Program.Get<IUpgradeLimitsDataManager>().GetCapacityUpgradeLimit(Home, First),
            factory.CapacityIncomeUpgrade.CurrentUpgradeLevel);

        static CountryProductionUpgradeShopItemData LevelOf(string track) => new(Home, First, track);
    }

    [Fact]
    public void A_full_cart_is_bought_as_a_whole_or_not_at_all()
    {
        var items = new[] { First, Second }.Select(key => new CountryProductionBuildingShopItemData(Home, key)).ToList();
        items.ForEach(Shop.AddShopItemToCart);
        // The same factory again, as a separate object: the cart keeps one of each and the order
        // in which they were added.
        Shop.AddShopItemToCart(new CountryProductionBuildingShopItemData(Home, First));
        Assert.Equal(items, Shop.Cart);
        var total = Shop.LookAtCart().Price;
        Assert.Equal(items.Sum(item => Shop.Look(item).Price), total, 0.001);

        // A cent short, so neither factory may be built and nothing may be taken, although the
        // money would do for one of them.
        _me.Balance = total - 0.01;
        Assert.False(Shop.BuyAllShopItemsInCart());
        Assert.Equal((0, total - 0.01), (BuiltIn(Home), _me.Balance));

        _me.Balance = total;
        Assert.True(Shop.BuyAllShopItemsInCart());
        // Rounded because subtracting prices can leave a tiny remainder instead of a plain 0.
        Assert.Equal((2, 0), (BuiltIn(Home), Math.Round(_me.Balance, 6)));
        Assert.Empty(Shop.Cart);

        // Whoever buys a ticked level by itself doesn't want the next one with the others.
        var level = new CountryProductionUpgradeShopItemData(Home, First, UpgradeKeys.ProductionSpeed);
        _me.Balance = 1_000_000;
        Shop.AddShopItemToCart(level);
        Assert.True(Shop.Buy(level));
        Assert.Empty(Shop.Cart);
    }

    [Fact]
    public void A_country_brings_with_its_factories_what_was_promised_before_the_conquest()
    {
        var (earnings, countries) = (_world.Get<Earnings>(), _world.Get<IWorldCountriesManager>());
        // Both forecasts are made while the country still belongs to someone else; afterwards the
        // taxes must arrive with the conquest and the rest with the factories.
        var (taxes, factories) = (earnings.OfConquest(Colony), earnings.OfFactoriesAfterConquest(Colony));
        var before = Income;

        countries.ColonizeCountry(_me, countries.GetCountryData(Colony)!, isInteractWithColonies: false);
        _world.Tick();
        Assert.Equal(before + taxes, Income, 0.01);

        // The forecast counts the whole set of factories, so each of them has to be bought before
        // the sums can match.
        foreach (var factory in countries.GetCountryGameData(Colony)!.Productions!.Buildings)
            Assert.True(Shop.Buy(new CountryProductionBuildingShopItemData(Colony, factory.Key)));

        Assert.Equal(before + taxes + factories, Income, 0.01);
    }

    [Fact]
    public void Factories_cannot_be_built_in_countries_of_others()
    {
        Assert.False(Shop.Buy(new CountryProductionBuildingShopItemData(Colony, First)));
        Assert.Equal((0, 1_000_000d), (BuiltIn(Colony), _me.Balance));
    }

    [Fact]
    public void Factories_go_on_after_loading_where_they_were()
    {
        Shop.Buy(new CountryProductionBuildingShopItemData(Home, First));
        Shop.Buy(new CountryProductionUpgradeShopItemData(Home, First, UpgradeKeys.ProductionSpeed));
        // Three seconds bring the cycle somewhere into its middle. The range check matters: a
        // progress of 0 would look the same whether it was loaded or lost.
        _world.Play(3);
        var (income, progress) = (Income, Factory(Home, First).CycleProgress);
        Assert.InRange(progress, 0.1f, 0.9f);

        _world.Dispose();
        // The new world is built on the same game, so whatever it knows of the factory has come
        // through that game.
        _world = new PlayedWorld(_game);

        Assert.Equal(income, Income, 0.001);
        Assert.Equal(progress, Factory(Home, First).CycleProgress);
        Assert.True(_game.Program.Get<ICountryProductionBuildingsService>().IsBuildingConstructed(Home, First));
    }

    [Fact]
    public void A_conquest_leaves_only_the_places_for_factories()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ColonizeCountry(_me, Colony);
        _world.Tick();
        // Measured with the colony held but nothing built in it, which is the state the second
        // conquest must bring back.
        var before = Income;
        Shop.Buy(new CountryProductionBuildingShopItemData(Colony, First));
        Shop.Buy(new CountryProductionUpgradeShopItemData(Colony, First, UpgradeKeys.ProductionCapacity));
        _world.Get<IWorldScienceManager>().UpgradeCountryScience(Colony);
        Assert.True(Income > before);

        // Freed and then conquered again: the factory, its capacity level and the science level
        // must all be gone, and the place must be open for building once more.
        countries.FreeCountry(Colony, liberatorPlayerKey: null);
        _world.Tick();
        countries.ColonizeCountry(_me, Colony);
        _world.Tick();

        Assert.Equal(before, Income, 0.001);
        Assert.Equal((0, 0), (BuiltIn(Colony), Factory(Colony, First).CapacityIncomeUpgrade.CurrentUpgradeLevel));
        Assert.Equal(0, _world.Get<IWorldScienceManager>().GetCountryScienceData(Colony)!.ScienceUpgrade!.CurrentUpgradeLevel);
        Assert.Equal(OfferState.Open, Shop.Look(new CountryProductionBuildingShopItemData(Colony, First)).State);
    }

    [Fact]
    public void What_makes_factories_better_is_felt_at_once_where_it_counts()
    {
        Shop.Buy(new CountryProductionBuildingShopItemData(Home, First));
        Shop.Buy(new CountryProductionBuildingShopItemData(Home, Second));
        var factories = new[] { First, Second }.Sum(key => Factory(Home, key).CurrentIncomePerSecond);
        Assert.Equal(factories, FactoriesIncome, 0.001);

        // Tagged with the colony's key, so the factories at home must not feel it.
        var elsewhere = More(TagSets.ProductionCapacity, 1, Colony);
        Assert.Equal(factories, FactoriesIncome, 0.001);

        // A share of 1 adds the whole once more: 1 + 1 = 2 times the income.
        var here = More(TagSets.ProductionCapacity, 1, Home);
        Assert.Equal(2 * factories, FactoriesIncome, 0.001);

        _world.Get<IWorldModificatorsManager>().RemoveModificators(_me.Key, [elsewhere, here]);
        Assert.Equal(factories, FactoriesIncome, 0.001);

        // A bonus on all factories counts twice: 1 + 2 * 0.5.
        More(TagSets.ProductionSpeed, 0.5f);
        Assert.Equal(2, Factory(Home, First).CurrentSpeed);
        Assert.Equal(2 * factories, FactoriesIncome, 0.001);

        // However fast, no cycle is shorter than a tenth of a second.
        More(TagSets.ProductionSpeed, 10_000);
        // At most ten cycles a second, each bringing one capacity, whatever the speed says.
        Assert.Equal(10 * Factory(Home, First).CurrentCapacity, Factory(Home, First).CurrentIncomePerSecond, 0.01);
    }

    [Fact]
    public void A_custom_game_lets_factories_earn_more()
    {
        Shop.Buy(new CountryProductionBuildingShopItemData(Home, First));
        var income = Factory(Home, First).CurrentIncomePerSecond;

        // The factory was built before the setting came, so this also shows that standing
        // factories follow it.
        _world.Get<CustomDataHandlersInitializer>().CustomInit(new CustomData { ProductionIncome = 3 });

        Assert.Equal(3 * income, Factory(Home, First).CurrentIncomePerSecond, 0.001);
        Assert.Equal(3 * income, _world.Get<IWorldCountriesManager>().GetCountryIncome(Home).ProductionIncome, 0.001);
    }

    [Fact]
    public void Public_buildings_rise_by_the_price_of_the_catalogue()
    {
        var item = new CountryBuildingUpgradeShopItemData(Home, BuildingKeys.ScienceCenter);
        var catalogue = _game.Program.Get<IBuildingsDataManager>();
        var next = catalogue.GetBuildingUpgradeLevelInfo(BuildingKeys.ScienceCenter, 1)!;

        Assert.True(Shop.Buy(item));
        Assert.Equal(1_000_000 - next.UpgradePrice, _me.Balance);

        // Money is refilled before each try, so the refusal that ends the loop comes from the last
        // level. The checks below confirm it: the catalogue knows the level reached but not the
        // next one.
        do
            _me.Balance = 1_000_000_000;
        while (Shop.Buy(item));

        Assert.Equal(OfferState.Highest, Shop.Look(item).State);
        var highest = _world.Get<IWorldBuildingsManager>().GetCountryBuildingData(Home, BuildingKeys.ScienceCenter)!.CurrentUpgradeLevel;
        Assert.NotNull(catalogue.GetBuildingUpgradeLevelInfo(BuildingKeys.ScienceCenter, highest));
        Assert.Null(catalogue.GetBuildingUpgradeLevelInfo(BuildingKeys.ScienceCenter, highest + 1));
    }

    private IGameProductionBuildingData Factory(string country, string key) =>
        _world.Get<IWorldProductionsManager>().GetCountryProductionBuildingGameData(country, key)!;

    private int BuiltIn(string country) => _world.Get<IWorldProductionsManager>().GetCountCountryProductionsBuildedBuildings(country);

    /// <summary>
    /// Joins the tags with the given keys: a country's key limits the bonus to that country, no key
    /// lets it count for all factories. The returned object is what RemoveModificators needs to
    /// take the bonus away again.
    /// </summary>
    private TagsFloatModificator More(IReadOnlyList<string> tags, float share, params string[] keys)
    {
        var modificator = new TagsFloatModificator(FloatModificatorOperation.Multiply, share, 0, [.. tags, .. keys]);
        _world.Get<IWorldModificatorsManager>().AddModificator(_me.Key, modificator, isCanDublicate: true);
        return modificator;
    }
}
