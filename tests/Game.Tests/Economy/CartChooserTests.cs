/*
 * Tests how the cart chooser turns wishes, each an item with the income it would add, into a
 * purchase the shop can carry out. xUnit builds the class anew for each test, so every test has
 * its own world, in which the player holds his home and one colony. A test sets the balance, has
 * Rank order the wishes, hands the ranking to Choose and checks the items, price and affordability
 * of the answer.
 */
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Economy;

public sealed class CartChooserTests : IDisposable
{
    private const string Colony = "cuba_country";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;
    private readonly IWorldCountryShop _shop;
    private readonly CartChooser _chooser;

    public CartChooserTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _me = _game.World.Player!;
        _world.Get<IWorldCountriesManager>().ColonizeCountry(_me, Colony);
        (_shop, _chooser) = (_world.Get<IWorldCountryShop>(), _world.Get<CartChooser>());
    }

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void What_pays_back_soonest_is_bought_in_all_countries_as_far_as_the_money_goes()
    {
        _me.Balance = 1e9;
        var all = _chooser.Choose(Ranked(), double.PositiveInfinity)!;
        // At home each industry is expected, in the colony only those whose offer is open, so the
        // number follows the shop instead of being fixed.
        var kinds = BuildingKeys.Industries.Count(industry => _shop.Look(Factory(Colony, industry)).State == OfferState.Open) + BuildingKeys.Industries.Count;
        Assert.Equal(kinds, all.Items.Count);

        _me.Balance = all.Price / 2;
        var half = _chooser.Choose(Ranked(), double.PositiveInfinity)!;
        Assert.True(half.IsAffordable);
        Assert.InRange(half.Price, 1, _me.Balance);
        Assert.Equal(all.Items[0], half.Items[0]);

        // Each factory makes the next one dearer, and that was reckoned with.
        var before = _me.Balance;
        Assert.True(_chooser.Buy(half));
        Assert.Equal(half.Price, before - _me.Balance, 0.001);
        Assert.All(half.Items, item => Assert.Equal(OfferState.Highest, _shop.Look(item).State));
    }

    [Fact]
    public void Money_is_kept_for_what_is_far_better()
    {
        var (good, poor) = (Factory(PaperGame.Home, BuildingKeys.Industries[^1]), Factory(PaperGame.Home, BuildingKeys.Industries[0]));
        var price = _shop.Look(good).Price;
        // One short of the dear factory. With 0 as worthwhile the answer is still that factory,
        // unaffordable, so the money is kept; with 1e6 it is the cheap one, affordable now. The
        // wish that gains 0 turns up in neither.
        _me.Balance = price - 1;
        var ranked = _chooser.Rank([new Wish(poor, 0.01), new Wish(good, 100), new Wish(Factory(Colony, BuildingKeys.Industries[0]), 0)]);

        Assert.Equal((good, price, false), Choose(0));
        Assert.Equal((poor, _shop.Look(poor).Price, true), Choose(1e6));

        (CountryShopItemData, double, bool) Choose(double worthwhile) =>
            _chooser.Choose(ranked, worthwhile) is { } best ? (Assert.Single(best.Items), best.Price, best.IsAffordable) : default;
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(100, false)]
    public void Nothing_delays_what_pays_back_sooner_and_can_soon_be_paid(double income, bool isPoorBought)
    {
        var (good, poor) = (Factory(PaperGame.Home, BuildingKeys.Industries[^1]), Factory(PaperGame.Home, BuildingKeys.Industries[0]));
        var (price, cheap) = (_shop.Look(good).Price, _shop.Look(poor).Price);
        // The missing 100 never come at an income of 0, take 100 seconds at 1 and one second at
        // 100. Only that last wait is short enough to hold back the poorer factory.
        _me.Balance = price - 100;

        // The good one pays back in ten seconds, the other in twenty.
        var best = _chooser.Choose(_chooser.Rank([new Wish(poor, cheap / 20), new Wish(good, price / 10)]), income: income)!;
        Assert.Equal((isPoorBought ? poor : good, isPoorBought), (Assert.Single(best.Items), best.IsAffordable));
    }

    [Theory]
    [InlineData(10, 1)]
    [InlineData(60, 3)]
    public void One_step_adds_a_twentieth_to_the_income(double income, int count)
    {
        _me.Balance = 1e6;
        // Each wish gains 1 and a step aims at income / 20: 10 asks for 0.5, which one factory
        // covers, and 60 asks for 3, which takes three.
        Assert.Equal(count, _chooser.Choose(Ranked(), worthwhile: 1e6, income, isOneStep: true)!.Items.Count);
        Assert.True(count < _chooser.Choose(Ranked(), worthwhile: 1e6, income)!.Items.Count);
    }

    [Fact]
    public void Nobody_chooses_for_whoever_is_being_taught_and_nobody_pays_more_than_he_read()
    {
        _me.Balance = 1e6;
        var best = _chooser.Choose(Ranked())!;
        // The price in the choice is the most that Buy may take: one less than the real sum and it
        // refuses, leaving the balance alone.
        Assert.False(_chooser.Buy(best with { Price = best.Price - 1 }));
        Assert.Equal(1e6, _me.Balance);

        _world.Get<ITutorialService>().InvokeTutorial(TutorialType.Basic);
        Assert.Null(_chooser.Choose(Ranked()));
    }

    private static CountryProductionBuildingShopItemData Factory(string country, string industry) => new(country, industry);

    /// <summary>
    /// Equal gains leave the price alone to decide how soon a wish pays back.
    /// </summary>
    private IReadOnlyList<Wish> Ranked() => _chooser.Rank(
        from country in _me.GetAllCountriesKeys()
        from industry in BuildingKeys.Industries
        select new Wish(Factory(country, industry), 1));
}
