using System.Numerics;
using Foundation.Numbers;
using Game.ComputerPlayers;
using Game.ComputerPlayers.Behaviours;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Effects;
using Worlds;

namespace Game.Tests.ComputerPlayers;

public sealed class ChancesTests : IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";
    private const string France = "france_country";
    private const string Italy = "italy_country";
    private const double FirstChance = 600;
    private const double FirstGreatChance = 1500;

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly List<string> _told = [];

    public ChancesTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        _world.Get<IChances>().OnCame += chance => _told.Add(chance.CountryKey);
        _world.Get<IChances>().OnWent += chance => _told.Add("no " + chance.CountryKey);
        Arm(Spain, 2);
        Arm(Portugal, 8);
        Arm(France, 200);
        Explore(Portugal);
    }

    private IWorldCountriesManager Countries => _world.Get<IWorldCountriesManager>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_beaten_neighbour_is_told_once_stays_as_weak_as_long_as_promised_and_arms_again()
    {
        _game.World.TotalTime = FirstChance;
        Fight(Portugal, France);
        _world.Get<IAIAttackDelayProvider>().AddAttackDelay(France);
        _world.Play(5);
        Assert.Equal([Portugal], _told);

        var (left, seconds) = (PowerOf(Portugal), _world.Get<IChances>().SecondsLeft);
        Assert.InRange(left, 0, _world.Get<IChances>().Current!.PowerBefore / 2);
        _world.Play(seconds - 5);
        Assert.Equal(left, PowerOf(Portugal));

        _world.Play(120);
        Assert.Equal([Portugal, "no " + Portugal], _told);
        Assert.True(PowerOf(Portugal) > 1.5f * left);
    }

    [Theory]
    [InlineData("it is too early")]
    [InlineData("nobody has been there")]
    [InlineData("they are friends")]
    [InlineData("he could have taken it before")]
    [InlineData("he can't pay the soldiers")]
    [InlineData("it has hardly lost anybody")]
    [InlineData("somebody else is on his way")]
    public void Nobody_hears_of_what_is_no_chance(string because)
    {
        _game.World.TotalTime = FirstChance;
        var (me, attacker, target) = (_game.World.Player!.Key, Portugal, France);
        switch (because)
        {
            case "it is too early":
                _game.World.TotalTime = FirstChance / 2;
                break;
            case "nobody has been there":
                Countries.UnexploreCountry(me, Portugal);
                break;
            case "they are friends":
                _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(Countries.GetCountryOwner(Portugal)!.Key, me, 90, isBothWays: true);
                break;
            case "he could have taken it before":
                Arm(Spain, 30);
                break;
            case "he can't pay the soldiers":
                Arm(Portugal, 2000);
                Arm(France, 2500);
                break;
            case "it has hardly lost anybody":
                Arm(Morocco, 1);
                (attacker, target) = (Morocco, Portugal);
                break;
            case "somebody else is on his way":
                _world.Get<IAIAttackDelayProvider>().SelectAndSetTarget(Portugal, Morocco);
                break;
        }

        Fight(attacker, target);
        _world.Play(10);

        Assert.Empty(_told);
    }

    [Fact]
    public void Whoever_waits_may_find_that_the_winner_was_faster()
    {
        _game.World.TotalTime = FirstChance;
        Fight(Portugal, France);
        _world.Play(5);
        var (chances, attacks) = (_world.Get<IChances>(), _world.Get<IAIAttackDelayProvider>());
        for (var second = 0; second < 240 && attacks.FindPlanAgainst(Portugal) is null; second++)
            _world.Play(1);

        Assert.Equal(France, attacks.FindPlanAgainst(Portugal)?.AttackerKey);

        // Only now do countries make plans of their own: the winner might have had another one.
        _world.Get<IGameTurnsManager>().SetValidationValue(true);
        _world.Play(chances.SecondsLeft + 10);
        Assert.Equal(France, Countries.GetCountryOwner(Portugal)!.BaseCountryKey);
        Assert.Equal("no " + Portugal, _told[1]);
    }

    [Fact]
    public void However_often_others_set_out_for_it_the_chance_ends_in_time()
    {
        _game.World.TotalTime = FirstChance;
        Fight(Portugal, France);
        _world.Play(5);
        var attacks = _world.Get<IAIAttackDelayProvider>();
        for (var second = 0; second < 250; second += 5)
        {
            // Nobody arrives: each gives up, and the next one sets out.
            if (attacks.FindPlanAgainst(Portugal) is { SecondsLeft: < 10 } plan)
                attacks.CompleteAttack(plan.AttackerKey, Portugal);

            attacks.SelectAndSetTarget(Portugal, Morocco);
            _world.Play(5);
        }

        Assert.Equal([Portugal, "no " + Portugal], _told.Take(2));
    }

    [Fact]
    public void Whoever_takes_it_is_told_no_more_of_it_even_while_the_clock_stands()
    {
        _game.World.TotalTime = FirstChance;
        Fight(Portugal, France);
        _world.Play(5);
        Assert.Equal([Portugal], _told);

        Countries.ColonizeCountry(_game.World.Player!, Portugal);
        _world.Settle();

        Assert.Equal([Portugal, "no " + Portugal], _told);
    }

    [Fact]
    public void A_player_who_knows_his_neighbours_gets_a_chance_every_few_minutes()
    {
        var map = _world.Get<IWorldMapManager>().WorldMap;
        foreach (var country in map.Countries.OrderBy(country => Vector2.Distance(country.Center, map.FindByKey(Spain)!.Center)).Take(30))
            Explore(country.Key);

        _world.Get<IGameTurnsManager>().SetValidationValue(true);
        var times = new List<double>();
        _world.Get<IChances>().OnCame += _ => times.Add(_game.World.TotalTime);
        _world.Play(1800);

        Assert.InRange(times.Count, 2, 7);
        Assert.True(times[0] >= FirstChance);
        Assert.All(times.Zip(times.Skip(1)), pause => Assert.True(pause.Second - pause.First >= 180));
    }

    [Fact]
    public void A_great_power_wears_itself_out_now_and_then_and_the_player_has_time_to_save_for_it()
    {
        var (attacks, aggression) = (_world.Get<IAIAttackDelayProvider>(), _world.Services.All<IBehaviourTemplate>().OfType<AggressiveBehaviourTemplate>().Single());
        Explore(Italy);
        Arm(Italy, 20);
        _game.World.Player!.Balance = 20_000;
        _game.World.TotalTime = FirstGreatChance - 60;
        _world.Play(50);
        Assert.Null(attacks.FindPlan(Italy));

        _world.Play(30);
        var before = PowerOf(Italy);
        _world.Play(attacks.FindPlan(Italy)!.SecondsLeft + 1);
        _game.Wait(() => aggression.MakeMove(Italy, 1));
        _world.Play(5);

        Assert.Equal([Italy], _told);
        Assert.InRange(PowerOf(Italy), 0, 0.35f * before);
        Assert.InRange(_world.Get<IChances>().SecondsLeft, 400, 480);
    }

    [Fact]
    public void A_beaten_great_power_is_worth_minutes_of_income_unless_the_player_has_beaten_it_himself()
    {
        Explore(France);
        _world.Get<IWorldModificatorsManager>().AddModificator(
            _game.World.Player!.Key, new TagsFloatModificator(FloatModificatorOperation.Add, 1000, 0, TagSets.Income), isCanDublicate: false);
        Arm(France, 40);
        Arm(Italy, 200);
        Fight(France, Italy);
        _world.Play(5);
        Assert.InRange(SecondsFor(France), 90, 200);

        Arm(France, 10);
        Arm(Spain, 100);
        Fight(France, Spain);
        Arm(Spain, 2);
        _world.Play(400);
        Assert.InRange(SecondsFor(France), 0, 60);

        double SecondsFor(string countryKey) =>
            _world.Get<Bargains>().GetPrice(countryKey) / _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_game.World.Player);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_stays_out_of_reach_once_half_of_the_world_is_the_players(bool isLate)
    {
        Explore(Italy);
        Arm(Italy, 20_000);
        if (isLate)
            foreach (var country in _game.World.AllCountries!.Where(country => country.Key is not (Spain or Italy)).Take(90).ToList())
                Countries.ColonizeCountry(_game.World.Player!.Key, country.Key);

        var before = PowerOf(Italy);
        _world.Play(400);

        Assert.Equal(isLate, PowerOf(Italy) < 0.8f * before);
    }

    private void Explore(string countryKey) => Countries.ExploreCountry(_game.World.Player!.Key, countryKey);

    private void Fight(string attackerKey, string targetKey)
    {
        _game.Wait(() => _world.Get<IWorldWarManager>().AttackCountry(Countries.GetCountryData(attackerKey), Countries.GetCountryData(targetKey))!.Ended);
        _world.Tick();
    }

    private float PowerOf(string countryKey) =>
        Countries.GetCountryGameData(countryKey)!.Armies.GetAllAbstractArmies().Sum(army => army.GetCurrentTotalPower());

    private void Arm(string countryKey, int count)
    {
        var country = Countries.GetCountryData(countryKey)!;
        foreach (var army in country.Armies.GetAllAbstractArmies())
            foreach (var unit in army.Units)
                _world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, countryKey, army.Key, unit.Key, count - unit.TotalCount);

        _world.Tick();
    }
}
