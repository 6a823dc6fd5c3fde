using Foundation.Numbers;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Exploration;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Diplomacy;

/// <summary>France is about to attack, and nine explorers who do business there would make it a friend.</summary>
public sealed class PeaceTests : IDisposable
{
    private const string France = "france_country";
    private const string French = "france_country_ai_player";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    public PeaceTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
    }

    private Peacemaker Peace => _world.Get<Peacemaker>();
    private ITimedMissionService Missions => _world.Get<ITimedMissionService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Explorers_come_back_from_elsewhere_to_make_peace()
    {
        Hire(9);
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 4);
        var way = Peace.FindWay(French)!.Value;
        Assert.Equal((9, 5, 4, false), (way.Explorers, way.Free, way.Elsewhere, way.IsTaken));

        Peace.MakePeace(French);

        var mission = Assert.IsType<BusinessMission>(Assert.Single(Missions.GetActiveMissions()));
        Assert.Equal((France, 9), (mission.TargetCountryKey, mission.ExplorersCount));
        Assert.True(Peace.FindWay(French)!.Value.IsTaken);
        Assert.False(IsAtPeace);

        _world.Play((int)way.Seconds + 2);

        Assert.True(IsAtPeace);
        Assert.Null(Peace.FindWay(French));
    }

    [Fact]
    public void Where_an_explorer_was_called_back_from_the_next_one_can_leave()
    {
        Hire(9);
        var explorations = _world.Get<IWorldExploringCountriesManager>();
        explorations.StartPlayerExploringCountry("china_country");
        _world.Get<IStealMissionService>().StartStealMission("italy_country", 3);
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 5);

        Peace.MakePeace(French);
        Assert.Equal(France, Assert.Single(Missions.GetActiveMissions()).TargetCountryKey);
        Assert.Empty(explorations.GetPlayerProcessingExploringCountries());

        Peace.Hurry(French);
        explorations.StartPlayerExploringCountry("china_country");
        Missions.SkipMission(Assert.Single(Missions.GetActiveMissions()));
        Assert.True(_me.IsCountryExplored("china_country"));
    }

    [Theory]
    [InlineData(FloatModificatorOperation.Add, 3f)]
    [InlineData(FloatModificatorOperation.Multiply, 0.3f)]
    public void As_many_explorers_as_were_named_are_enough_whatever_helps_them(FloatModificatorOperation operation, float bonus)
    {
        Hire(12);
        _world.Get<IWorldModificatorsManager>().AddModificator(_me.Key, new TagsFloatModificator(operation, bonus, 0, [.. TagSets.RelationPoints]), isCanDublicate: true);
        var way = Peace.FindWay(French)!.Value;

        Peace.MakePeace(French);

        Assert.True(Peace.FindWay(French)!.Value.IsTaken);
        _world.Play((int)way.Seconds + 2);
        Assert.True(IsAtPeace);
    }

    [Fact]
    public void A_bonus_that_ends_while_explorers_travel_takes_nothing_from_the_peace_that_was_paid_for()
    {
        Hire(12);
        March(France);
        _me.Balance = 1e6;
        var bonus = new TagsFloatModificator(FloatModificatorOperation.Multiply, 0.5f, 0, [.. TagSets.RelationPoints]);
        _world.Get<IWorldModificatorsManager>().AddModificator(_me.Key, bonus, isCanDublicate: true);
        Peace.MakePeace(French);

        _world.Get<IWorldModificatorsManager>().RemoveModificator(_me.Key, bonus);
        Assert.True(Peace.FindWay(French)!.Value.IsTaken);
        Peace.Hurry(French);

        Assert.True(IsAtPeace);
    }

    [Fact]
    public void Where_there_are_too_few_explorers_nobody_is_called_back_in_vain()
    {
        Hire(8);
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 4);

        Peace.MakePeace(French);

        Assert.Equal("germany_country", Assert.Single(Missions.GetActiveMissions()).TargetCountryKey);
        Assert.False(Peace.FindWay(French)!.Value.HasEnough);
    }

    [Fact]
    public void Nobody_leaves_one_attacker_to_make_peace_with_another()
    {
        Hire(12);
        March("germany_country");
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 4);
        Assert.Equal((8, 0, false), Peace.FindWay(French) is { } way ? (way.Free, way.Elsewhere, way.HasEnough) : default);

        Peace.MakePeace(French);

        Assert.Equal("germany_country", Assert.Single(Missions.GetActiveMissions()).TargetCountryKey);
    }

    [Fact]
    public void Whoever_is_on_the_march_listens_less()
    {
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(French, _me.Key, 15, isBothWays: true);
        Assert.Equal(6, Peace.FindWay(French)!.Value.Explorers);

        March(France);

        Assert.Equal(9, Peace.FindWay(French)!.Value.Explorers);
    }

    [Fact]
    public void Explorers_bring_a_gift_to_whoever_is_on_the_march_and_the_less_he_likes_the_player_the_larger_it_is()
    {
        const string belgium = "belgium_country";
        const string belgians = "belgium_country_ai_player";
        Hire(20);
        _me.Balance = 1e6;
        Assert.Equal(0, Peace.GetTribute(belgians));
        March(belgium);
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(belgians, _me.Key, 25, isBothWays: true);
        var gift = Peace.GetTribute(belgians);
        Assert.True(gift > 0);
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(belgians, _me.Key, 0, isBothWays: true);
        Assert.InRange(Peace.GetTribute(belgians) / gift, 1.4, 1.6);

        gift = Peace.GetTribute(belgians);
        Peace.MakePeace(belgians);

        Assert.Equal(1e6 - gift, _me.Balance, 0.01);
        Assert.True(Peace.FindWay(belgians)!.Value.IsTaken);
    }

    [Theory]
    [InlineData(45, 0, true)]
    [InlineData(44, 1, false)]
    public void A_kind_word_is_enough_for_those_who_are_almost_friends(float relation, int explorers, bool isPeace)
    {
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(French, _me.Key, relation, isBothWays: true);
        Assert.Equal(explorers, Peace.FindWay(French)!.Value.Explorers);

        Peace.MakePeace(French);

        Assert.Equal(isPeace, IsAtPeace);
    }

    [Fact]
    public void The_player_sees_what_each_next_ally_takes_and_who_can_be_won_at_once()
    {
        Hire(7);
        foreach (var (country, relation) in new[] { ("germany", 75f), ("france", 40), ("italy", 85), ("portugal", 79) })
        {
            _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, country + "_country");
            _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(country + "_country_ai_player", _me.Key, relation, isBothWays: true);
        }

        _world.Get<IBusinessMissionService>().StartBusinessMission("portugal_country", 1);

        Assert.Equal([new("germany_country", 4, IsEnough: true), new(France, 8, IsEnough: false)], Peace.FindNextAllies());
    }

    [Fact]
    public void Explorers_make_friends_by_themselves_but_neither_close_ones_nor_allies()
    {
        Hire(12);
        foreach (var (country, relation) in new[] { ("germany", 0f), ("italy", 79), ("portugal", 50), ("spain", 60) })
        {
            _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, country + "_country");
            _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(country + "_country_ai_player", _me.Key, relation, isBothWays: true);
        }

        var visits = Peace.FindOwnVisits(onlyDangerous: false);
        Assert.Equal(["germany_country", "portugal_country"], visits.Select(visit => visit.CountryKey).Order());
        Peace.SendOwnVisits(onlyDangerous: false);
        Assert.True(Peace.WouldWinAlly("italy_country"));
        Assert.False(Peace.WouldWinAlly("germany_country"));

        // They come back for the last step, which only the player takes.
        Missions.GoOnByThemselves = true;
        Assert.Equal(new WayToAlly("italy_country", 1, IsEnough: true), Peace.FindNextAllies()[0]);
        Peace.Visit(Peace.FindNextAllies()[0]);
        foreach (var mission in Missions.GetActiveMissions().ToList())
            Missions.SkipMission(mission);

        Assert.Equal(["italy_country_ai_player"], _game.World.GetAllPlayers().Where(player => player != _me && _world.Get<IDiplomaticRelationsService>().IsPlayerAlly(player.Key, _me.Key)).Select(player => player.Key));
    }

    [Fact]
    public void As_many_allies_are_won_at_once_as_there_are_explorers_for()
    {
        Hire(3);
        foreach (var country in new[] { "germany", "italy", "portugal" })
        {
            _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, country + "_country");
            _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(country + "_country_ai_player", _me.Key, 75, isBothWays: true);
        }

        var ways = Peace.FindAlliesAtOnce();
        Assert.Equal(2, ways.Count);
        Peace.Visit(ways);
        Assert.Equal(ways.Select(way => way.CountryKey), Peace.FindComingAllies());
        Assert.Empty(Peace.FindAlliesAtOnce());
    }

    [Fact]
    public void Nobody_is_called_back_whom_the_player_has_sent_himself()
    {
        Hire(4);
        Missions.GoOnByThemselves = true;
        _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, "germany_country");
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 2);
        var ready = Peace.CountReady;

        Peace.Visit(new WayToAlly(France, ready, IsEnough: false));

        Assert.Equal([2, ready], Missions.GetActiveMissions().Select(mission => mission.ExplorersCount));
        Assert.Equal(0, Peace.CountReady);
    }

    [Fact]
    public void Two_explorers_win_a_dwarf_for_a_newcomer_four_later_and_a_great_power_takes_many()
    {
        Assert.Equal(2, Peace.CountToAlly(_game.World.GetPlayer("gambia_country_ai_player")!));
        _game.World.TotalTime = 1000;
        Assert.Equal(4, Peace.CountToAlly(_game.World.GetPlayer("gambia_country_ai_player")!));
        Assert.True(Peace.CountToAlly(_game.World.GetPlayer("germany_country_ai_player")!) >= 16);
    }

    [Fact]
    public void Whoever_has_many_allies_needs_more_explorers_for_each_new_one()
    {
        _game.World.TotalTime = 1000;
        var gambia = _game.World.GetPlayer("gambia_country_ai_player")!;
        Befriend(15);
        Assert.Equal(4, Peace.CountToAlly(gambia));
        Befriend(60);
        Assert.Equal(8, Peace.CountToAlly(gambia));

        void Befriend(int count)
        {
            foreach (var player in _game.World.GetAllPlayers().Where(player => player != _me && player != gambia).Take(count))
                _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(player.Key, _me.Key, 100, isBothWays: true);

            _game.World.TotalTime++;
        }
    }

    private bool IsAtPeace => _world.Get<IDiplomaticRelationsBenefitsService>().HasBenefit(French, _me.Key, RelationBenefitType.NonAggression);

    private void March(string attackerKey)
    {
        _world.Get<IAIAttackDelayProvider>().SelectAndSetTarget(_me.BaseCountryKey, attackerKey, isAimedAtPlayer: true);
        _world.Get<IAIAttackDelayProvider>().PrepareAttack(attackerKey, _me.BaseCountryKey);
    }

    private void Hire(int explorers)
    {
        for (var count = 1; count < explorers; count++)
            _world.Get<IWorldExploringCountriesManager>().UpgradePlayerExploring(UpgradeKeys.CountResearchers);
    }
}
