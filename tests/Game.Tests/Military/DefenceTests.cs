using Game.ComputerPlayers;
using Game.ComputerPlayers.Behaviours;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Military;

/// <summary>An attack on a colony of the player was announced.</summary>
public sealed class DefenceTests : IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string France = "france_country";
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    public DefenceTests()
    {
        _me = _game.MakeWorld().Player!;

        // What leaders are good at would count beside the soldiers.
        foreach (var player in _game.World.GetAllPlayers())
            player.Leader!.Bonuses = [];

        _world = new PlayedWorld(_game);
        _world.Get<IWorldCountriesManager>().ColonizeCountry(_me.Key, Portugal);
        _world.Get<IGameplayEconomyManager>().AddMoneyToPlayer(_me, 1e9);
        SetRockets(0);
        _world.Tick();
    }

    private IWorldCountryShop Shop => _world.Get<IWorldCountryShop>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Theory]
    [InlineData(20, 20, 20)]
    [InlineData(60, 0, 5)]
    [InlineData(0, 30, 20)]
    [InlineData(0, 0, 0)]
    public void One_purchase_is_enough_to_hold_out_and_the_next_one_costs_nothing(int soldiers, int drones, int tanks)
    {
        Arm(France, (ArmyKeys.Soldiers, soldiers), (ArmyKeys.Drones, drones), (ArmyKeys.Tanks, tanks));

        // The offered soldiers are enough even when the enemy fires rockets first.
        SetRockets(3);
        var defence = new MissingArmyShopItemData(Portugal, France);
        var isInDanger = Attack() is { AttackCountryBattleResult.IsWin: true };
        Assert.Equal(isInDanger, Shop.Look(defence).Price > 0);

        Assert.True(Shop.Buy(defence));
        _world.Tick();

        Assert.False(Attack().AttackCountryBattleResult.IsWin);
        Assert.Equal((OfferState.Open, 0), (Shop.Look(defence).State, Shop.Look(defence).Price));
    }

    [Fact]
    public void A_defence_that_was_paid_for_holds_though_the_attacker_goes_on_arming_until_he_comes()
    {
        Arm(Morocco, (ArmyKeys.Soldiers, 60), (ArmyKeys.Drones, 40), (ArmyKeys.Tanks, 20));
        _world.Get<IAIAttackDelayProvider>().SelectAndSetTarget(Portugal, Morocco);
        Assert.True(Shop.Buy(new MissingArmyShopItemData(Portugal, Morocco)));

        var armament = _world.Get<ArmiesBehaviourTemplate>();
        for (var turn = 0; turn < 5; turn++)
            armament.MakeMove(Morocco, points: 1);

        _world.Tick();
        Assert.False(Attack(Morocco).AttackCountryBattleResult.IsWin);
    }

    [Fact]
    public void The_soldiers_offered_before_an_attack_are_enough_to_win_it_wherever_rockets_hit()
    {
        Arm(France, (ArmyKeys.Soldiers, 400), (ArmyKeys.Drones, 60), (ArmyKeys.Tanks, 40));
        _world.Get<IWorldArmyManager>().AddWorldMapArmyToPlayerCountryArmy(_me.Key, Spain, ArmyKeys.RocketSystem, 3);
        SetRockets(3, Spain);
        Assert.False(Strike().IsWin);

        Assert.True(Shop.Buy(new MissingArmyShopItemData(Spain, France, StrikesFirst: true)));
        _world.Tick();

        Assert.True(Strike().IsWin);
        Assert.False(_world.Get<IWorldWarManager>().CalculateCountriesBattleResult(_me.Key, France)!.CanRocketsDecide);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(300, 0)]
    [InlineData(190, 2)]
    public void Drones_and_tanks_that_would_win_alone_get_the_soldiers_without_whom_no_army_marches(int enemies, int rockets)
    {
        SetRockets(rockets);
        Arm(Spain, (ArmyKeys.Soldiers, 0), (ArmyKeys.Drones, 200), (ArmyKeys.Tanks, 200));
        Arm(France, (ArmyKeys.Soldiers, enemies), (ArmyKeys.Drones, enemies), (ArmyKeys.Tanks, 0));
        var countries = _world.Get<IWorldCountriesManager>();
        Assert.Equal(WarObstacle.NoSoldiers, WhyNot());

        Assert.True(Shop.Buy(new MissingArmyShopItemData(Spain, France, StrikesFirst: true)));
        _world.Tick();

        Assert.Equal(WarObstacle.None, WhyNot());
        Assert.True(Strike().IsWin);
        Assert.False(_world.Get<IWorldWarManager>().CalculateCountriesBattleResult(_me.Key, France)!.CanRocketsDecide);

        WarObstacle WhyNot() =>
            _world.Get<IWorldWarManager>().WhyNot(countries.GetCountryData(Spain), countries.GetCountryData(France));
    }

    [Fact]
    public void A_war_that_would_be_won_narrowly_needs_no_more_soldiers()
    {
        Arm(Spain, (ArmyKeys.Soldiers, 103), (ArmyKeys.Drones, 103), (ArmyKeys.Tanks, 1));
        Arm(France, (ArmyKeys.Soldiers, 100), (ArmyKeys.Drones, 100), (ArmyKeys.Tanks, 50));
        Assert.True(Strike().IsWin);

        Assert.Equal(0, PriceOfWar());

        Arm(France, (ArmyKeys.Drones, 110));
        Assert.NotEqual(0, PriceOfWar());

        double PriceOfWar() => Shop.Look(new MissingArmyShopItemData(Spain, France, StrikesFirst: true)).Price;
    }

    [Fact]
    public void No_other_way_to_win_two_fights_is_cheaper()
    {
        Arm(Portugal, (ArmyKeys.Soldiers, 10), (ArmyKeys.Drones, 5), (ArmyKeys.Tanks, 2));
        Arm(France, (ArmyKeys.Soldiers, 60), (ArmyKeys.Drones, 40), (ArmyKeys.Tanks, 20));
        var price = Shop.Look(new MissingArmyShopItemData(Portugal, France)).Price;
        var fights = Attack();
        var ways =
            fights.DefenceCountryBattleResult.ArmiesBattlesResults.Zip(
                fights.AttackCountryBattleResult.ArmiesBattlesResults,
                (mine, theirs) =>
                    mine.CountryArmy.BaseArmy.GetUnlockedUnits()
                        .Select(unit => new ArmyUnitsShopItemData(
                            Portugal,
                            unit.OwnerArmyKey,
                            unit.Key,
                            (int)((theirs.GetFightingPower() * 1.3 - mine.GetFightingPower()) / unit.PowerPerUnit.Value) + 1))
                        .Select(Shop.Look)
                        .Where(offer => offer.State == OfferState.Open)
                        .Min(offer => offer.Price)).ToList();

        Assert.InRange(price, 1, ways.Order().Take(2).Sum());
    }

    [Fact]
    public void The_price_of_several_armies_together_is_what_its_reasons_make_of_its_base()
    {
        Arm(Portugal, (ArmyKeys.Soldiers, 10), (ArmyKeys.Drones, 0), (ArmyKeys.Tanks, 0));
        Arm(France, (ArmyKeys.Soldiers, 60), (ArmyKeys.Drones, 20), (ArmyKeys.Tanks, 800));
        var offer = Shop.Look(new MissingArmyShopItemData(Portugal, France));
        Assert.Equal(
            2,
            _world.Get<MissingArmyShopItemHandler>().FindRecruits(new MissingArmyShopItemData(Portugal, France))!
                .Select(kind => kind.Unit.OwnerArmyKey)
                .Distinct()
                .Count());

        var reasons = _world.Get<IPriceCalculatorService>().GetPartsOf(offer.Origin!.Value);
        Assert.Equal(1, offer.Price / reasons.Aggregate((double)offer.Base, (price, reason) => price * reason.Factor), 0.01);
    }

    [Fact]
    public void Without_room_for_enough_soldiers_nothing_is_sold_and_the_reason_is_shown()
    {
        Arm(France, (ArmyKeys.Soldiers, 50_000), (ArmyKeys.Drones, 50_000), (ArmyKeys.Tanks, 50_000));
        var defence = new MissingArmyShopItemData(Portugal, France);

        Assert.Equal((OfferState.Locked, "WAR/needs_room"), (Shop.Look(defence).State, Shop.Look(defence).Reason));
        Assert.False(Shop.Buy(defence));
    }

    private CountriesBattleResultData Attack(string attacker = France) =>
        _world.Get<IWorldWarManager>().CalculateCountriesBattleResult(
            _world.Get<IWorldCountriesManager>().GetCountryOwner(attacker)!.Key, Portugal)!;

    private CountryBattleResultData Strike() =>
        _world.Get<IWorldWarManager>().CalculateSimplifiedCountriesBattleResult(_me.Key, France)!.AttackCountryBattleResult;

    private PlayerCountryData Country(string key) => _world.Get<IWorldCountriesManager>().GetCountryData(key)!;

    private void SetRockets(int count, string country = France) =>
        Country(country).Armies.GetCountryArmy(ArmyKeys.RocketSystem)!.Units[0].TotalCount = count;

    /// <summary>Gives each army that many units of its first kind, and none of the others.</summary>
    private void Arm(string key, params (string Army, int Count)[] armies)
    {
        var country = Country(key);
        foreach (var (armyKey, count) in armies)
            foreach (var unit in country.Armies.GetCountryArmy(armyKey)!.Units)
                _world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(
                    country.CurrentOwnerPlayerKey!,
                    key,
                    armyKey,
                    unit.Key,
                    (unit == country.Armies.GetCountryArmy(armyKey)!.Units[0] ? count : 0) - unit.TotalCount);

        _world.Tick();
    }
}
