/*
 * Tests the missions for which the player sends researchers to another country: business, which
 * brings money, goods and friendship, and theft, whose outcome is drawn at the start. Each test
 * starts a mission in France, often saves and loads the world, and then skips the mission to its
 * end instead of waiting. Missions must be fetched again after a load, because the world and its
 * services are new.
 */
using Foundation.Randoms;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Exploration;
using Game.Session;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Diplomacy;

public sealed class MissionsAbroadTests : IDisposable
{
    private const string Target = "france_country";
    private const string People = "france_country_ai_player";

    private readonly PaperGame _game = new();
    private PlayedWorld _world;

    public MissionsAbroadTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        // Three upgrades bring the researchers to four, the number that the tests below count
        // with.
        for (var level = 0; level < 3; level++)
            Explorations.UpgradePlayerExploring(UpgradeKeys.CountResearchers);
    }

    private PlayerData Me => _game.World.Player!;
    private IWorldExploringCountriesManager Explorations => _world.Get<IWorldExploringCountriesManager>();
    private ITimedMissionService Missions => _world.Get<ITimedMissionService>();
    /// <summary>
    /// Taken from the game's data, so a change of balance there doesn't break the expected
    /// relations.
    /// </summary>
    private float PointsOfResearcher => _game.Program.Get<IForeignEconomicMissionsDataService>().GetPositiveRelationsImpact();
    private float Relation => _world.Get<IDiplomaticRelationsService>().GetRelationValueFromTo(People, Me.Key);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Business_brings_money_goods_and_friends_for_each_researcher_also_after_a_load()
    {
        var business = _world.Get<IBusinessMissionService>();
        // Five are more than the four there are and zero is nobody, so neither call may start a
        // mission.
        business.StartBusinessMission(Target, 5);
        business.StartBusinessMission(Target, 0);
        Assert.Empty(Missions.GetActiveMissions());

        business.StartBusinessMission(Target, 3);
        _world = _world.LoadAgain();
        var mission = Assert.IsType<BusinessMission>(Assert.Single(Missions.GetActiveMissions()));
        Assert.Equal((1, 3), (Missions.GetFreeExplorersCount(), mission.ExplorersCount));
        // Each researcher adds 200 to 400 in money and 4 to 12 in goods, so three bring 600 to
        // 1200 and 12 to 36.
        Assert.InRange(mission.Reward, 3 * 200, 3 * 400);
        Assert.InRange(mission.Resources.Sum(resource => resource.ResourceCount), 12, 36);

        var completed = new List<BusinessMission>();
        _world.Get<IBusinessMissionService>().OnMissionCompleted += completed.Add;
        var balance = Me.Balance;
        Missions.SkipMission(mission);

        Assert.Same(mission, Assert.Single(completed));
        Assert.Equal(balance + mission.Reward, Me.Balance, 0.01);
        // The relation starts at 0 here, and the three researchers are free again once the mission
        // is over.
        Assert.Equal((3 * PointsOfResearcher, 4), (Relation, Missions.GetFreeExplorersCount()));
    }

    [Fact]
    public void A_mission_that_is_over_knows_what_really_became_of_the_relation()
    {
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(Me.Key, People, 99, isBothWays: true);
        _world.Get<IBusinessMissionService>().StartBusinessMission(Target, 3);
        var mission = Assert.IsType<BusinessMission>(Assert.Single(Missions.GetActiveMissions()));

        // What is left of this time is too little when it is added again.
        mission.ProgressTime = new TimerTimeData(2.4f, 10.7f);
        Missions.SkipMission(mission);

        // The relation stops at 100, so from 99 only one point could be gained. The mission must
        // report that 1 and not the points its three researchers would bring.
        Assert.Equal((100, 1), (Relation, mission.RelationsImpact));
    }

    [Theory]
    [InlineData(StealMissionOutcome.Success, false, 4)]
    [InlineData(StealMissionOutcome.Spotted, true, 4)]
    [InlineData(StealMissionOutcome.Killed, false, 2)]
    public void A_theft_ends_as_it_was_drawn_at_its_start_and_caught_researchers_are_lost(
        StealMissionOutcome outcome, bool isResented, int researchers)
    {
        // The outcome depends on the seed, so seeds are tried until one has the wanted outcome.
        var random = _game.Program.Get<IRandomSource>();
        StealMission mission;
        // Has no upper end and stops only at the wanted outcome. Cancelling sets the two
        // researchers free and keeps the list at a single mission for the next seed.
        for (random.Seed = 1; ; random.Seed++)
        {
            _world.Get<IStealMissionService>().StartStealMission(Target, 2);
            mission = Assert.IsType<StealMission>(Assert.Single(Missions.GetActiveMissions()));
            if (mission.StealMissionOutcome == outcome)
                break;

            Missions.CancelMission(mission);
        }

        // Loading must keep the outcome already drawn, whatever the random source would give now.
        _world = _world.LoadAgain();
        mission = Assert.IsType<StealMission>(Assert.Single(Missions.GetActiveMissions()));
        var balance = Me.Balance;
        Missions.SkipMission(mission);

        Assert.Equal(outcome, mission.StealMissionOutcome);
        // Being spotted costs the points of two researchers but brings both home. Killed leaves
        // two of the four and doesn't touch the relation.
        Assert.Equal(
            (isResented ? -2 * PointsOfResearcher : 0, researchers, researchers),
            (Relation, Explorations.GetAllPlayerCountResearchers(), Missions.GetFreeExplorersCount()));
        Assert.Equal(balance + (outcome == StealMissionOutcome.Success ? mission.Reward : 0), Me.Balance, 0.01);
    }
}
