using Foundation.Time;
using Game.ComputerPlayers;
using Game.ComputerPlayers.Behaviours;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Events.News;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.ComputerPlayers;

public sealed class ComputerPlayersTests : IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string France = "france_country";
    private const string Germany = "germany_country";
    private const string Portugal = "portugal_country";
    private const string Italy = "italy_country";
    private const string Belgium = "belgium_country";
    private const string Poland = "poland_country";
    private const string Morocco = "morocco_country";

    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    private PlayedWorld _world;

    public ComputerPlayersTests()
    {
        _me = _game.MakeWorld().Player!;
        (Settings.Attacks.RandomOpponentPickChance, Settings.Attacks.ErrorFactorInLossesCalculation) = (0, 0);
        Settings.NonAttackCountries.Clear();
        _world = new PlayedWorld(_game);
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
    }

    private GameTurnsSettingsData Settings => _game.Program.Get<IGameTurnsDataManager>().GetSettingsData();

    private IAIAttackDelayProvider Attacks => _world.Get<IAIAttackDelayProvider>();

    private IWorldCountriesManager Countries => _world.Get<IWorldCountriesManager>();

    private AggressiveBehaviourTemplate Conqueror => BehaviourOf<AggressiveBehaviourTemplate>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void An_announced_attack_comes_with_the_whole_army_on_the_first_warlike_turn_after_its_delay_even_if_the_player_loads()
    {
        Own(Portugal);
        _world.Play(Settings.Attacks.StartTruceDuration);
        foreach (var neighbour in NeighboursOf(Morocco))
            Arm(neighbour, 2000);

        Arm(Portugal, 0);
        Arm(Morocco, 500);
        var warnings = CountWarnings();
        Plan(Morocco, Portugal);
        Assert.Equal(1, warnings());

        _world.Play(Settings.Attacks.AttackDelay - 30);
        Move(Conqueror, Morocco, seconds: 5);
        _world = _world.LoadAgain();
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        warnings = CountWarnings();
        var battles = new List<CountriesBattleResultData>();
        _world.Get<IWorldWarManager>().OnCompletedCountryBattle += battles.Add;
        _world.Play(60);
        Assert.Equal((1, 0), (warnings(), battles.Count));

        var all = Countries.GetCountryData(Morocco)!.Armies.GetAllAbstractArmies().Sum(army => army.Units.Sum(unit => unit.TotalCount));
        Move(Conqueror, Morocco);
        Assert.Equal(all, Assert.Single(battles).AttackCountryBattleResult.ArmiesBattlesResults.Sum(army => army.GetTotalStartValue()));
        Assert.Equal(Morocco, Countries.GetCountryOwner(Portugal)!.BaseCountryKey);
        Assert.Empty(_game.World.PlannedAttacks);
    }

    [Fact]
    public void A_planned_attack_on_a_country_that_the_player_takes_is_announced_first()
    {
        Plan(France, Portugal);
        Own(Portugal);

        Assert.True(Attacks.IsNeedNewTarget(France));
    }

    [Fact]
    public void A_country_has_only_one_attacker_until_he_gives_up_or_falls()
    {
        Assert.True(Attacks.IsCountryScheduledForAttack(Portugal));
        Plan(France, Portugal);
        Plan(France, Belgium);
        Assert.False(Attacks.IsCountryScheduledForAttack(Portugal));
        Assert.True(Attacks.IsCountryScheduledForAttack(Belgium));

        Countries.ColonizeCountry(Countries.GetCountryOwner(Italy)!, France);
        _world.Tick();
        Assert.True(Attacks.IsCountryScheduledForAttack(Portugal));
        Assert.True(Attacks.IsNeedNewTarget(France));
    }

    [Fact]
    public void New_players_are_left_in_peace_and_whom_the_player_has_attacked_stays_at_home_also_after_a_load()
    {
        Own(Portugal);
        _world.Play(Settings.Attacks.StartTruceDuration - 5);
        Assert.False(Attacks.CanAttackCountry(Morocco, Portugal));
        Assert.True(Attacks.CanAttackCountry(Morocco, Belgium));

        _world.Play(10);
        Assert.True(Attacks.CanAttackCountry(Morocco, Portugal));

        Attacks.AddAttackDelay(Morocco);
        Attacks.SetStartTruceTime(180);
        _world = _world.LoadAgain();
        Assert.False(Attacks.CanAttackCountry(Morocco, Belgium));
        Assert.False(Attacks.CanAttackCountry(France, Portugal));
        Assert.True(Attacks.CanAttackCountry(Belgium, Morocco));

        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        _world.Play(185);
        Assert.True(Attacks.CanAttackCountry(France, Portugal));
        Assert.False(Attacks.CanAttackCountry(Morocco, Belgium));
        _world.Play(Settings.Attacks.TruceDuration - 180);
        Assert.True(Attacks.CanAttackCountry(Morocco, Belgium));
    }

    [Fact]
    public void A_conqueror_takes_the_cheapest_neighbour_but_never_the_home_of_the_player()
    {
        Arm(France, 3000);
        foreach (var neighbour in NeighboursOf(France))
            Arm(neighbour, neighbour == Spain ? 0 : neighbour == Italy ? 100 : 200);

        Move(Conqueror, France);
        Assert.Equal(Italy, Assert.Single(_game.World.PlannedAttacks).TargetKey);

        _world.Play(Settings.Attacks.AttackDelay);
        Move(Conqueror, France);
        Assert.Equal(France, Countries.GetCountryOwner(Italy)!.BaseCountryKey);
        Assert.Contains(
            _world.Get<IWorldNewsManager>().GetAllNews(),
            news => news is ColonizedCountryBreakingNewsData { OwnerNewsCountryKey: France, IsPlayer: false });
    }

    [Fact]
    public void Two_turns_at_the_same_time_plan_and_announce_one_attack()
    {
        Settings.Attacks.AttackBotAlertChance = 1;
        Arm(France, 3000);
        foreach (var neighbour in NeighboursOf(France))
            Arm(neighbour, neighbour == Italy ? 100 : 200);

        using (_game.Loop.Enter())
            Conqueror.MakeMove(France, 3).Forget();

        // This time he decides at once, and chooses another country.
        Settings.Attacks.RandomOpponentPickChance = 1;
        Settings.NonAttackCountries.Add(Italy);
        using (_game.Loop.Enter())
            Conqueror.MakeMove(France, 3).Forget();

        Settings.NonAttackCountries.Clear();
        _world.Play(20);
        Assert.Single(_game.World.PlannedAttacks);
        Assert.Single(_world.Get<IWorldNewsManager>().GetAllNews().OfType<WarningBreakingNewsData>());
    }

    [Fact]
    public void A_conqueror_also_looks_beyond_the_borders_of_his_colonies()
    {
        const string chile = "chile_country";
        Countries.ColonizeCountry(Countries.GetCountryOwner(France)!, chile);
        _world.Tick();
        foreach (var neighbour in NeighboursOf(France))
            Arm(neighbour, 5000);

        foreach (var neighbour in NeighboursOf(chile))
            Arm(neighbour, 10);

        Arm(France, 1000);
        Move(Conqueror, France);
        Assert.Contains(Assert.Single(_game.World.PlannedAttacks).TargetKey, NeighboursOf(chile));
    }

    [Fact]
    public void Some_countries_are_safe_from_all_computer_players_under_every_owner()
    {
        _world.Play(Settings.Attacks.StartTruceDuration);
        Own(Portugal);
        Settings.NonAttackCountries.AddRange(NeighboursOf(France).Append(Portugal));
        Settings.Attacks.RandomOpponentPickChance = 1;
        Arm(France, 3000);
        Move(Conqueror, France);
        Assert.Empty(_game.World.PlannedAttacks);

        Settings.NonAttackCountries.Remove(Italy);
        Move(Conqueror, France);
        Assert.Equal(Italy, Assert.Single(_game.World.PlannedAttacks).TargetKey);
    }

    [Fact]
    public void Computer_players_repeat_no_recent_real_war_and_keep_their_truces()
    {
        Settings.Attacks.RandomOpponentPickChance = 1;
        Settings.NonAttackCountries.AddRange(NeighboursOf(Germany).Where(neighbour => neighbour != Poland));
        Arm(Germany, 3000);
        Move(Conqueror, Germany);
        Assert.Empty(_game.World.PlannedAttacks);

        _world.Play(Settings.Attacks.StartTruceDuration);
        Own(Portugal);
        Settings.NonAttackCountries.AddRange(NeighboursOf(Morocco).Where(neighbour => neighbour != Portugal));
        var relations = _world.Get<IDiplomaticRelationsService>();
        relations.SetRelationValueFromTo(Countries.GetCountryOwner(Morocco)!.Key, _me.Key, 100, isBothWays: true);
        Assert.True(_world.Get<IDiplomaticRelationsBenefitsService>().HasBenefit(
            Countries.GetCountryOwner(Morocco)!.Key, _me.Key, RelationBenefitType.NonAggression));
        Move(Conqueror, Morocco);
        Assert.Empty(_game.World.PlannedAttacks);
    }

    [Fact]
    public void Who_becomes_a_friend_of_the_player_gives_up_his_attack_at_once()
    {
        Own(Portugal);
        Plan(Morocco, Portugal);
        Plan(France, Italy);
        _world.Play(1);
        Assert.Equal(2, _game.World.PlannedAttacks.Count);

        foreach (var country in (string[])[Morocco, France])
            _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(
                Countries.GetCountryOwner(country)!.Key, _me.Key, 50, isBothWays: true);

        _world.Play(1);
        Assert.Equal(Italy, Assert.Single(_game.World.PlannedAttacks).TargetKey);
    }

    [Fact]
    public void A_plan_that_is_no_longer_allowed_is_dropped_on_its_turn()
    {
        Plan(France, Italy);
        _world.Play(Settings.Attacks.AttackDelay);
        Attacks.AddAttackDelay(France);
        Move(Conqueror, France);

        Assert.Empty(_game.World.PlannedAttacks);
        Assert.Equal(Italy, Countries.GetCountryOwner(Italy)!.BaseCountryKey);
    }

    [Fact]
    public void Turns_that_fall_into_a_lesson_are_made_up_for_and_harder_worlds_take_more()
    {
        var turns = new Turns();
        var usual = Count(DifficultyKeys.Normal, lesson: 0);
        Assert.InRange(Count(DifficultyKeys.Normal, lesson: 40), 0.9 * usual, 1.1 * usual);
        Assert.InRange(Count(DifficultyKeys.Hard, lesson: 0), 1.3 * usual, 4 * usual);

        int Count(string difficultyKey, int lesson)
        {
            const int all = 400;
            _world.Dispose();
            _game.MakeWorld(difficultyKey: difficultyKey);
            _world = new PlayedWorld(_game, turns);
            turns.Count = 0;
            _world.Get<IGameTurnsManager>().SetValidationValue(false);
            _world.Play(lesson);
            Assert.Equal(0, turns.Count);
            _world.Get<IGameTurnsManager>().SetValidationValue(true);
            _world.Play(all - lesson);
            return turns.Count;
        }
    }

    [Fact]
    public void Every_ruler_but_the_player_has_room_for_more_soldiers_also_one_whose_home_he_holds_and_no_more_after_a_load()
    {
        var country = Countries.GetCountryData(France)!;
        var army = country.Armies.GetCountryArmy(ArmyKeys.Soldiers)!;

        // Its leader is drawn by lot, and may raise the room that the army has by itself by 40%.
        Assert.InRange(
            RoomIn(France),
            army.MaxCount + ComputerPlayerGifts.RoomInEachArmy,
            (int)(1.4 * army.MaxCount) + ComputerPlayerGifts.RoomInEachArmy);
        Assert.Equal(Countries.GetCountryData(Spain)!.Armies.GetCountryArmy(ArmyKeys.Soldiers)!.MaxCount, RoomIn(Spain));

        // He goes on in what is left to him.
        Countries.ColonizeCountry(Countries.GetCountryOwner(Italy)!, Belgium);
        Countries.ColonizeCountry(_me, Countries.GetCountryData(Italy)!, isInteractWithColonies: false);
        _world.Tick();
        var before = RoomIn(Belgium);
        _world = _world.LoadAgain();
        Assert.Equal(before, RoomIn(Belgium));
        Assert.True(before > ComputerPlayerGifts.RoomInEachArmy);

        int RoomIn(string countryKey) => _world.Get<IWorldArmyManager>().GetGameArmyData(countryKey, ArmyKeys.Soldiers)!.GetMaxCountUnits();
    }

    [Fact]
    public void Whichever_home_the_player_chooses_somebody_attacks_within_two_borders()
    {
        var attackers = Settings.CountryAIData
            .Where(country => country.AIBehaviorData.Exists(move =>
                move is { AIBehaviorTemplate: AIBehaviourTemplate.Aggressive, AIBehaviorTemplateChance: > 0 }))
            .Select(country => country.CountryKey)
            .ToHashSet();

        Assert.All(_game.World.AllCountries!.Select(home => home.Key).ToList(), home =>
            Assert.Contains(NeighboursOf(home).SelectMany(NeighboursOf).Concat(NeighboursOf(home)).Except([home]), attackers.Contains));
    }

    [Fact]
    public void Countries_arm_faster_while_they_lag_behind_the_player_and_nearly_stop_far_ahead_of_him()
    {
        var armies = BehaviourOf<ArmiesBehaviourTemplate>();
        var armament = Settings.Armament;
        (armament.UsePlayerArmies, armament.MinTargetRatio, armament.MaxTargetRatio) = (false, 0.3f, 1.25f);
        (armament.HardStop, armament.HardStopMultiplier, armament.AccelerationPerTurn) = (1.4f, 0.1f, 0.3f);
        Arm(Spain, 1000);

        // With 3 points a country wants to be 0.775 times as strong.
        foreach (var (units, momentum) in ((int, float)[])[(500, 1.3f), (1000, 0.65f), (2000, 0.1f), (500, 0.4f)])
        {
            Arm(France, units);
            Assert.Equal(momentum, armies.UpdateAndGetMomentum(France, 3), 0.001f);
        }

        // The world doesn't fall asleep when it is loaded.
        _world = _world.LoadAgain();
        Assert.Equal(0.7f, BehaviourOf<ArmiesBehaviourTemplate>().UpdateAndGetMomentum(France, 3), 0.001f);
    }

    [Fact]
    public void Countries_buy_soldiers_of_each_kind_until_it_would_fill_their_army_alone()
    {
        var armies = BehaviourOf<ArmiesBehaviourTemplate>();
        Settings.Armament.AbstractArmyUnits = new CountRange { Min = 20, Max = 200 };
        Arm(Spain, 5000);
        Arm(France, 100);
        var before = CountUnits();
        for (var turn = 0; turn < 50; turn++)
            Move(armies, France, seconds: 1);

        Assert.True(CountUnits() > before);
        Assert.All(Countries.GetCountryData(France)!.Armies.GetAllAbstractArmies(), army =>
        {
            var known = _world.Get<IWorldArmyManager>().GetGameArmyData(France, army.Key)!;
            Assert.All(army.Units, unit => Assert.InRange(unit.TotalCount, 1, known.GetMaxCountUnits()));
        });

        int CountUnits() =>
            Countries.GetCountryData(France)!.Armies.GetAllAbstractArmies().Sum(army => army.Units.Sum(unit => unit.TotalCount));
    }

    [Fact]
    public void Each_turn_of_a_preacher_brings_one_temple_at_most_and_is_news_where_he_is_new()
    {
        var preacher = BehaviourOf<SphereOfInfluenceBehaviourTemplate>();
        var faith = _world.Get<IWorldSpheresOfInfluenceProviderManager>().GetWorldSphereOfInfluenceManager(SphereOfInfluenceType.Religion)!;
        var owner = Countries.GetCountryOwner(France)!.Key;
        var (news, before) = (new List<string>(), Count());
        _world.Get<IWorldNewsManager>().OnAddedNewNews += told =>
        {
            if (told is CountryUpgradeSpheresOfInfluenceBreakingNewsData { OwnerNewsCountryKey: France })
                news.Add(told.TargetNewsCountryKey);
        };
        for (var turn = 0; turn < 20; turn++)
        {
            var temples = Count().Values.Sum();
            Move(preacher, France, seconds: 3);
            Assert.InRange(Count().Values.Sum() - temples, 0, 1);
        }

        var grown = Count().Where(country => country.Value > before[country.Key]).Select(country => country.Key).ToHashSet();
        Assert.NotEmpty(grown);
        Assert.Superset(grown, news.ToHashSet());
        Assert.Equal(news.Distinct(), news);

        Dictionary<string, int> Count() => _game.World.AllCountries!.ToDictionary(
            country => country.Key, country => faith.GetCountrySphereOfInfluenceByOwner(country.Key, owner)?.Buildings.Count ?? 0);
    }

    private T BehaviourOf<T>() where T : IBehaviourTemplate => _world.Services.All<IBehaviourTemplate>().OfType<T>().Single();

    private List<string> NeighboursOf(string countryKey) =>
        [.. _world.Get<IWorldMapManager>().WorldMap.FindByKey(countryKey)!.Neighbours.Select(neighbour => neighbour.Key)];

    private void Own(string countryKey)
    {
        Countries.ColonizeCountry(_me, countryKey);
        _world.Tick();
    }

    private void Plan(string attackerKey, string targetKey)
    {
        Attacks.SelectAndSetTarget(targetKey, attackerKey);
        Attacks.PrepareAttack(attackerKey, targetKey);
    }

    private void Move(IBehaviourTemplate behaviour, string countryKey, int seconds = 20)
    {
        using (_game.Loop.Enter())
            behaviour.MakeMove(countryKey, 3).Forget();

        _world.Play(seconds);
    }

    private void Arm(string countryKey, int count)
    {
        var country = Countries.GetCountryData(countryKey)!;
        foreach (var army in country.Armies.Armies)
            foreach (var unit in army.Units)
                _world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(
                    country.CurrentOwnerPlayerKey!, countryKey, army.Key, unit.Key, count - unit.TotalCount);

        _world.Tick();
    }

    private Func<int> CountWarnings()
    {
        var count = 0;
        _world.Get<IWorldNewsManager>().OnAddedNewNews +=
            news => count += news is WarningBreakingNewsData { IsPlayer: true, TargetNewsCountryKey: Portugal }
                ? 1
                : 0;
        return () => count;
    }

    /// <summary>Counts how often a computer country gets its turn.</summary>
    private sealed class Turns : IBehaviourTemplate
    {
        public int Count { get; set; }

        public AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Armies;

        public Task MakeMove(string countryKey, float points)
        {
            Count++;
            return Task.CompletedTask;
        }
    }
}
