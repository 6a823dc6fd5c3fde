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
    public void Where_there_are_too_few_explorers_nobody_is_called_back_in_vain()
    {
        Hire(8);
        _world.Get<IBusinessMissionService>().StartBusinessMission("germany_country", 4);

        Peace.MakePeace(French);

        Assert.Equal("germany_country", Assert.Single(Missions.GetActiveMissions()).TargetCountryKey);
        Assert.False(Peace.FindWay(French)!.Value.HasEnough);
    }

    [Fact]
    public void Whoever_is_on_the_march_listens_less()
    {
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(French, _me.Key, 15, isBothWays: true);
        Assert.Equal(6, Peace.FindWay(French)!.Value.Explorers);

        March(France);

        Assert.Equal(9, Peace.FindWay(French)!.Value.Explorers);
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
