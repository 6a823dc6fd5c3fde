using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.ComputerPlayers;

/// <summary>Morocco takes Portugal from the player, who keeps Italy.</summary>
public sealed class LostCountriesTests : IDisposable
{
    private const string Portugal = "portugal_country";
    private const string Italy = "italy_country";
    private const string Morocco = "morocco_country";
    private const string Belgium = "belgium_country";

    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    private PlayedWorld _world;

    public LostCountriesTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        foreach (var colony in (string[])[Portugal, Italy])
            Countries.ColonizeCountry(_me.Key, colony);

        _game.World.TotalTime = 3600;
        _world.Play(601);
    }

    private IWorldCountriesManager Countries => _world.Get<IWorldCountriesManager>();

    private IAIAttackDelayProvider Attacks => _world.Get<IAIAttackDelayProvider>();

    private LostCountryData? Lost => _world.Get<LostCountries>().Dearest;

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Who_has_lost_a_country_is_left_alone_long_enough_to_win_it_back_even_if_he_loads_the_game()
    {
        Lose();
        _world.Play(100);
        _world = _world.LoadAgain();
        _world.Get<IGameTurnsManager>().SetValidationValue(false);

        _world.Play(50);
        Assert.False(Attacks.CanAttackCountry(Belgium, Italy));
        _world.Play(100);
        Assert.True(Attacks.CanAttackCountry(Belgium, Italy));
    }

    [Fact]
    public void Whoever_has_taken_a_country_waits_for_an_answer_and_then_grows_bold()
    {
        var zeal = _world.Get<Courage>().ZealOfWorld;
        Lose();
        _world.Play((float)LostCountries.TimeToReturn - 50);
        Assert.True(Attacks.CanAttackCountry(Belgium, Italy));
        Assert.False(Attacks.CanAttackCountry(Morocco, Italy));

        _world.Play(60);
        Assert.True(Attacks.CanAttackCountry(Morocco, Italy));
        Assert.Equal(Morocco, _world.Get<Courage>().Boldest);
        Assert.True(_world.Get<Courage>().ZealOfWorld > zeal);

        Countries.ColonizeCountry(_me.Key, Portugal);
        _world.Tick();
        Assert.Null(_world.Get<Courage>().Boldest);
        Assert.Equal(zeal, _world.Get<Courage>().ZealOfWorld);
    }

    [Fact]
    public void Whoever_has_lost_his_army_at_the_gates_stays_at_home_longer_each_time()
    {
        foreach (var times in (int[])[1, 2])
        {
            Attack(soldiers: 0);
            _world.Play(times * 1800 - 20);
            Assert.False(Attacks.CanAttackCountry(Morocco, Italy));
            _world.Play(40);
            Assert.True(Attacks.CanAttackCountry(Morocco, Italy));
        }
    }

    [Fact]
    public void A_lost_country_waits_for_the_player_with_few_guards_and_all_its_factories_also_after_a_load()
    {
        foreach (var factory in _game.World.GetCountry(Portugal)!.Productions!.Buildings.Take(2))
            (factory.IsBuilded, factory.SpeedIncomeUpgrade!.CurrentUpgradeLevel) = (true, 3);

        _world.Get<IWorldProductionsManager>().UpdateAllGameCountryProduction(_game.World.GetCountry(Portugal)!);
        var income = _world.Get<Earnings>().Of(Portugal);
        Lose();
        Assert.Equal(0, _world.Get<IWorldProductionsManager>().GetCountCountryProductionsBuildedBuildings(Portugal));
        Assert.Equal((Portugal, Morocco, income), (Lost?.CountryKey, Lost?.WinnerKey, Lost?.Income));

        _world = _world.LoadAgain();
        Assert.Equal(Portugal, Lost?.CountryKey);
        Assert.True(_world.Get<WatchedCountries>().Contains(Portugal));

        Countries.ColonizeCountry(_me.Key, Portugal);
        _world.Tick();
        Assert.Null(Lost);
        Assert.Equal([3, 3], _game.World.GetCountry(Portugal)!.Productions!.Buildings.Where(factory => factory.IsBuilded).Select(factory => factory.SpeedIncomeUpgrade!.CurrentUpgradeLevel));
        Assert.Equal(income, _world.Get<Earnings>().Of(Portugal), income / 20);
    }

    [Fact]
    public void People_whom_the_player_has_not_protected_are_his_allies_no_more()
    {
        var (relations, people) = (_world.Get<IDiplomaticRelationsService>(), _game.World.GetCountry(Portugal)!.BaseOwnerPlayerKey!);
        relations.SetRelationValueFromTo(people, _me.Key, 100, isBothWays: true);
        Lose();
        Assert.InRange(relations.GetRelationValueFromTo(people, _me.Key), 60, 79);
    }

    private void Lose() => Attack(soldiers: 1000);

    private void Attack(int soldiers)
    {
        var armies = _world.Get<IWorldArmyManager>();
        var morocco = _game.World.GetCountry(Morocco)!;
        foreach (var army in morocco.Armies.Armies)
            foreach (var unit in army.Units)
                armies.AddArmyUnitsToPlayerCountryArmy(morocco.CurrentOwnerPlayerKey!, Morocco, army.Key, unit.Key, soldiers - unit.TotalCount);

        _world.Tick();
        _game.Wait(() => _world.Get<IWorldWarManager>().AttackCountry(morocco, _game.World.GetCountry(Portugal))!.Ended);
        _world.Tick();
        Assert.Equal(soldiers == 0, _me == Countries.GetCountryOwner(Portugal));
    }
}
