using Foundation.Numbers;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.ComputerPlayers;

/// <summary>Morocco marches against Portugal, which belongs to the player.</summary>
public sealed class MarchesTests : IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";
    private const string Algeria = "algeria_country";
    private const double Income = 25;

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    public MarchesTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        _world.Get<IWorldCountriesManager>().ColonizeCountry(_me.Key, Portugal);
        _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, Morocco);
        _game.World.TotalTime = 3600;
        _world.Play(601);
        _world.Get<IWorldModificatorsManager>().AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, (float)(Income - _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me)), 0, TagSets.TotalIncome), isCanDublicate: true);
        _me.Balance = 1e6;
    }

    private double PriceOfDefence => _world.Get<IWorldCountryShop>().Look(new DefenceShopItemData(Portugal, Morocco)) is { State: OfferState.Open } offer ? offer.Price : double.PositiveInfinity;

    private double PriceOfStrike => _world.Services.Get<Bargains>().GetPrice(Morocco);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void To_be_there_first_costs_more_than_to_hold_out()
    {
        Arm(Spain, 60);
        Arm(Morocco, 20);
        _me.Balance = 1e9;
        var before = PriceOfStrike;
        Announce();

        // Those who may follow count, too.
        Assert.InRange(PriceOfStrike / _world.Get<IAIAttackDelayProvider>().FindPlan(Morocco)!.PriceOfDefence, 1, 2.8);
        Assert.True(PriceOfStrike > before);
    }

    [Fact]
    public void The_strongest_send_as_many_as_a_minute_or_two_of_income_can_withstand()
    {
        Arm(Morocco, 20_000);
        Assert.True(PriceOfDefence > 200 * Income);

        Announce();

        Assert.InRange(PriceOfDefence, 10 * Income, 110 * Income);
        Assert.InRange(_world.Get<IAIAttackDelayProvider>().FindPlan(Morocco)!.Share, 0.00005, 0.9);
    }

    [Fact]
    public void Whoever_holds_out_can_take_the_attackers_home_for_what_he_was_told_until_its_army_is_back()
    {
        Arm(Morocco, 20_000);
        Announce();
        var (promised, before) = (_world.Services.Get<Routs>().GetPrice(_world.Get<IAIAttackDelayProvider>().FindPlan(Morocco)!), PriceOfStrike);
        Assert.True(_world.Get<IWorldCountryShop>().Buy(new DefenceShopItemData(Portugal, Morocco)));
        _world.Tick();

        _game.Wait(() => _world.Get<IWorldWarManager>().AttackCountry(_game.World.GetCountry(Morocco), _game.World.GetCountry(Portugal))!.Ended);
        _world.Play(40);

        Assert.Equal(_me, _world.Get<IWorldCountriesManager>().GetCountryOwner(Portugal));
        Assert.Equal(Morocco, _world.Get<IChances>().Current?.CountryKey);
        Assert.InRange(PriceOfStrike, 0, promised!.Value);
        Assert.True(promised < before / 4);

        _world.Play(900);
        Assert.True(PriceOfStrike > 4 * promised);
    }

    [Fact]
    public void Once_a_home_has_fallen_after_its_army_the_next_attackers_keep_more_soldiers_there()
    {
        Announce();
        Assert.True(_world.Get<IWorldCountryShop>().Buy(new DefenceShopItemData(Portugal, Morocco)));
        _world.Tick();
        _game.Wait(() => _world.Get<IWorldWarManager>().AttackCountry(_game.World.GetCountry(Morocco), _game.World.GetCountry(Portugal))!.Ended);
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ExploreCountry(_me.Key, Algeria);
        var before = PriceOfNext();

        countries.ColonizeCountry(_me.Key, Morocco);
        _world.Tick();

        Assert.InRange(PriceOfNext() / before, 1.2, 2);
        _game.World.TotalTime += 3600;
        Assert.Equal(before, PriceOfNext());

        double PriceOfNext() => _world.Services.Get<Routs>().GetPrice(new PlannedAttackData { AttackerKey = Algeria, TargetKey = Portugal, PriceOfHome = 100 * Income })!.Value;
    }

    [Fact]
    public void The_more_of_the_world_is_the_players_the_dearer_is_a_beaten_great_power_beside_a_small_one()
    {
        const string China = "china_country";
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ExploreCountry(_me.Key, China);
        countries.ExploreCountry(_me.Key, Morocco);
        var before = PriceOf(China) / PriceOf(Morocco);

        foreach (var country in _game.World.AllCountries!.Where(country => country.Key is not (China or Morocco) && !_me.IsPlayerCountry(country.Key)).Take(80))
            countries.ColonizeCountry(_me.Key, country.Key);

        _world.Tick();
        Assert.True(PriceOf(China) / PriceOf(Morocco) > 1.5 * before);

        double PriceOf(string attackerKey) => _world.Services.Get<Routs>().GetPrice(new PlannedAttackData { AttackerKey = attackerKey, TargetKey = Portugal })!.Value;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void More_may_follow_at_the_last_moment_and_beat_whoever_has_hired_no_reserve(bool hasReserve)
    {
        Arm(Morocco, 20);
        Announce();
        var (attacks, levies, soldiers) = (_world.Get<IAIAttackDelayProvider>(), _world.Services.Get<Levies>(), new DefenceShopItemData(Portugal, Morocco));
        var attack = attacks.FindPlan(Morocco)!;
        Assert.True(attack.MayGrow);
        attack.Followers = Followers.Coming;
        Assert.True(_world.Get<IWorldCountryShop>().Buy(soldiers with { AwaitsFollowers = hasReserve }));
        _world.Tick();
        _world.Play(attack.SecondsLeft - 30);
        Assert.False(levies.WouldWin(Morocco, Portugal));

        _world.Play(10);

        Assert.Equal(Followers.Here, attack.Followers);
        Assert.Equal(!hasReserve, levies.WouldWin(Morocco, Portugal));
        Assert.True(_world.Get<IWorldCountryShop>().Buy(soldiers) || hasReserve);
        _world.Tick();
        Assert.False(levies.WouldWin(Morocco, Portugal));
    }

    [Fact]
    public void Who_is_paid_waits_ten_minutes_and_then_comes_first_and_wants_more()
    {
        Arm(Morocco, 20);
        Announce();
        var peace = _world.Get<BoughtPeace>();
        var (before, price, defence) = (_me.Balance, peace.GetPrice(Morocco, Portugal), PriceOfDefence);
        Assert.InRange(price / defence, 0.7, 0.8);

        Assert.True(peace.Buy(Morocco));

        Assert.Equal(before - price, _me.Balance, tolerance: 1);
        Assert.Equal((0, 1), (peace.CountOthersPaid(Morocco), peace.CountOthersPaid(Algeria)));
        Assert.Null(_world.Get<IAIAttackDelayProvider>().FindPlan(Morocco));
        Assert.False(peace.Buy(Morocco));
        Assert.True(PriceOfDefence > defence);
        _world.Play(595);
        Assert.Null(peace.FindReturning());

        // Nobody comes before the player has had his rest after the last threat.
        _world.Play(200);
        Assert.Equal((Morocco, Portugal), peace.FindReturning());

        _world.Get<IGameTurnsManager>().SetValidationValue(true);
        var attacks = _world.Get<IAIAttackDelayProvider>();
        for (var second = 0; second < 60 && attacks.IsNeedNewTarget(Morocco); second++)
            _world.Play(1);

        _world.Play(30);
        Assert.Equal(AttackReason.Payment, attacks.FindPlan(Morocco)?.Reason);
        Assert.Null(peace.FindReturning());
        Assert.InRange(peace.GetPrice(Morocco, Portugal) / PriceOfDefence, 1.05, 1.2);
    }

    [Fact]
    public void Whose_army_the_player_weighs_neither_arms_nor_begins_a_war()
    {
        var (watched, rules) = (_world.Get<WatchedCountries>(), _world.Get<AttackRules>());
        Assert.True(rules.CanBeTarget(Portugal, Morocco, isFinalCheck: false));

        watched.KeepWord(Morocco, 60);
        watched.KeepWord(Morocco, 5);

        _world.Play(50);
        Assert.True(watched.Contains(Morocco));
        Assert.False(rules.CanBeTarget(Portugal, Morocco, isFinalCheck: false));
        _world.Play(20);
        Assert.False(watched.Contains(Morocco));
        Assert.True(rules.CanBeTarget(Portugal, Morocco, isFinalCheck: false));
    }

    private void Announce()
    {
        _world.Get<IAIAttackDelayProvider>().SelectAndSetTarget(Portugal, Morocco, isAimedAtPlayer: true);
        using (_game.Loop.Enter())
            _world.Services.Get<Marches>().Announce(Morocco, Portugal).Forget();

        _world.Play(30);
    }

    private void Arm(string countryKey, int count)
    {
        var country = _game.World.GetCountry(countryKey)!;
        foreach (var army in country.Armies.Armies)
            foreach (var unit in army.Units)
                _world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, countryKey, army.Key, unit.Key, count - unit.TotalCount);

        _world.Tick();
    }
}
