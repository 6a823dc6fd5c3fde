using Foundation.Storage;
using Game.Configuration;
using Game.Diplomacy;
using Game.Exploration;
using Game.Session;
using Game.World.Records;

namespace Game.Tests.World;

public sealed class PlayerRecordTests
{
    [Fact]
    public void A_player_keeps_his_home_apart_from_his_colonies()
    {
        var player = new PlayerData { Key = "me" };
        player.SetBaseCountry("spain_country");
        player.ColonizeCountry("cuba_country");
        player.ColonizeCountry("cuba_country");
        player.ColonizeCountry("spain_country");
        player.RemoveColonizedCountry("spain_country");

        Assert.Equal(["cuba_country"], player.ColonizedCountriesKeys);
        Assert.Equal(["cuba_country", "spain_country"], player.GetAllCountriesKeys().Order());

        player.RemoveColonizedCountry("cuba_country");
        Assert.Equal((false, true), (player.IsPlayerCountry("cuba_country"), player.IsPlayerCountry("spain_country")));
    }

    [Fact]
    public void A_country_finds_the_armies_that_came_with_a_new_owner()
    {
        var armies = new PlayerArmiesData();
        Assert.Null(armies.GetCountryArmy("tanks"));

        var tanks = new PlayerAbstractArmyData { Key = "tanks" };
        armies.Armies.Add(tanks);
        armies.InvalidateArmyCache();

        Assert.Same(tanks, armies.GetCountryArmy("tanks"));
    }

    [Fact]
    public void Relations_stay_within_their_bounds_and_do_not_grow_with_each_save()
    {
        var json = new GameJson(GameRecordTypes.Create());
        var relations = new PlayerRelationshipsData();
        relations.SetRelationsToPlayer("ally", 250);
        relations.SetRelationsToPlayer("foe", -50);
        relations.SetRelationsToPlayer("foe", -250);
        relations.AddOneTimeReward("gift");
        relations.AddOneTimeReward("gift");

        for (var i = 0; i < 3; i++)
            relations = json.Read<PlayerRelationshipsData>(json.Write(relations))!;

        // The first versions look for them by another name.
        Assert.StartsWith("""{"relationsDatas":[{"PlayerKey":"ally",""", json.Write(relations));
        Assert.Equal((2, 1), (relations.RelationsDatas.Count, relations.OneTimeRewardsReceived.Count));
        Assert.Equal(
            (100f, -100f, 0f),
            (relations.GetRelationsToPlayer("ally"), relations.GetRelationsToPlayer("foe"), relations.GetRelationsToPlayer("nobody")));
        relations.RemoveRelation("foe");
        Assert.Equal(0, relations.GetRelationsToPlayer("foe"));
    }

    [Fact]
    public void Units_and_missions_come_back_from_a_save_as_what_they_were()
    {
        var json = new GameJson(GameRecordTypes.Create());
        var player = new PlayerData
        {
            WorldUnits = new PlayerWorldUnitsData
            {
                AllWorldUnits = [new PlayerWorldArmyUnitData { Key = "boat", Id = 3, CurrentWorldMap2DPosition = new(1, 2) }],
            },
            ForeignEconomicMissionsData = new TimedMissionsData
            {
                ActiveMissions =
                [
                    new ExploringCountryData { ProgressTime = new TimerTimeData(1, 2) },
                    new StealMission { StealMissionOutcome = StealMissionOutcome.Killed },
                ],
            },
        };

        var loaded = json.Read<PlayerData>(json.Write(player.Copy()))!;

        Assert.Equal(new(1, 2), Assert.Single(loaded.WorldUnits.GetAllPlayerArmiesWorldUnits()).CurrentWorldMap2DPosition);
        Assert.Equal(
            0.5f,
            Assert.IsType<ExploringCountryData>(loaded.ForeignEconomicMissionsData!.ActiveMissions[0])
                .ProgressTime.GetCurrentNormalizedTime());
        Assert.Equal(
            StealMissionOutcome.Killed,
            Assert.IsType<StealMission>(loaded.ForeignEconomicMissionsData.ActiveMissions[1]).StealMissionOutcome);
    }

    [Fact]
    public void The_copy_that_is_saved_lacks_nothing_and_never_changes_with_the_world()
    {
        var json = new GameJson(GameRecordTypes.Create());
        var world = FullRecord.Make<WorldData>();

        var copy = (WorldData)world.TakeSnapshot();

        Assert.Equal(json.Write(world), json.Write(copy));
        var shared = FullRecord.PartsOf(copy);
        shared.IntersectWith(FullRecord.PartsOf(world));

        // Custom rules and upgrade levels never change, so copies may share them.
        shared.ExceptWith(FullRecord.PartsOf(world.CustomData!));
        shared.ExceptWith(
            world.AllCountries![0].StrategicResources.BoostProductionUpgradeData!.UpgradesLevels.SelectMany(FullRecord.PartsOf));
        Assert.Empty(shared.Select(part => part.GetType()).Distinct());
    }
}
