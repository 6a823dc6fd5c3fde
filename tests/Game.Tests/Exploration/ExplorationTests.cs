using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Exploration;
using Game.NewGame.CustomGames;
using Game.Session;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Exploration;

public sealed class ExplorationTests : IDisposable
{
    private readonly PaperGame _game = new();
    private PlayedWorld _world;

    public ExplorationTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
    }

    private PlayerData Me => _game.World.Player!;
    private IWorldExploringCountriesManager Explorations => _world.Get<IWorldExploringCountriesManager>();
    private ITimedMissionService Missions => _world.Get<ITimedMissionService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_neighbour_is_explored_within_half_a_minute_and_the_researcher_brings_money_and_goods_once()
    {
        var promised = Explorations.GenerateExploringCountry("france_country")!.Reward;
        Explorations.StartPlayerExploringCountry("france_country");
        var exploration = Assert.Single(Explorations.GetPlayerProcessingExploringCountries());
        Assert.Equal((0, false), (Missions.GetFreeExplorersCount(), Explorations.IsPlayerCanExploringCountry("france_country")));
        Explorations.StartPlayerExploringCountry("portugal_country");
        Assert.Same(exploration, Assert.Single(Missions.GetActiveMissions()));

        var (balance, goods, completed) = (Me.Balance, CountGoods(), 0);
        Explorations.OnPlayerCompletedExploringCountry += (_, _) => completed++;
        Missions.UpdateMissions(30);
        Missions.UpdateMissions(30);
        Missions.SkipMission(exploration);

        Assert.True(Me.IsCountryExplored("france_country"));
        Assert.Equal((1, 1), (completed, Missions.GetFreeExplorersCount()));
        Assert.Equal(balance + promised, Me.Balance, 0.01);
        Assert.Equal(goods + exploration.ResourcesReward.Sum(reward => reward.ResourceCount), CountGoods());
        Assert.All(exploration.ResourcesReward, reward => Assert.InRange(reward.ResourceCount, 1, 2));
        Assert.False(Explorations.IsPlayerCanExploringCountry("france_country"));
    }

    [Fact]
    public void A_save_amid_several_missions_brings_them_all_back_where_they_were_even_with_fewer_researchers()
    {
        Explorations.UpgradePlayerExploring(UpgradeKeys.CountResearchers);
        Explorations.UpgradePlayerExploring(UpgradeKeys.CountResearchers);
        Explorations.StartPlayerExploringCountry("france_country");
        Explorations.StartPlayerExploringCountry("japan_country");
        Assert.True(Missions.StartTimedMission(new StealMission
        {
            OwnerKey = Me.Key,
            TargetCountryKey = "italy_country",
            ProgressTime = new TimerTimeData(0, 100),
        }));
        Missions.UpdateMissions(5);
        Me.ExploringCountries!.CountResearchersUpgrade!.CurrentUpgradeLevel--;

        _world = _world.LoadAgain();

        Assert.Equal(
            ["france_country", "japan_country", "italy_country"], Missions.GetActiveMissions().Select(mission => mission.TargetCountryKey));
        Assert.All(Missions.GetActiveMissions(), mission => Assert.Equal(5, mission.ProgressTime.CurrentTime));
        Assert.Equal(Missions.GetActiveMissions().Take(2), Explorations.GetPlayerProcessingExploringCountries());
        Assert.Equal(-1, Missions.GetFreeExplorersCount());

        Missions.UpdateMissions(1000);
        Assert.Equal([true, true, false], new[] { "france_country", "japan_country", "italy_country" }.Select(Me.IsCountryExplored));
        Assert.Equal(2, Missions.GetFreeExplorersCount());
    }

    [Fact]
    public void A_country_can_be_explored_again_when_its_mission_was_lost_from_an_old_save()
    {
        Explorations.StartPlayerExploringCountry("france_country");
        Me.ForeignEconomicMissionsData!.ActiveMissions.Clear();
        Me.ExploringCountries!.CountResearchersUpgrade!.CurrentUpgradeLevel = 99;

        _world = _world.LoadAgain();

        Assert.True(Explorations.IsPlayerCanExploringCountry("france_country"));
        Assert.False(Explorations.IsPlayerExploringCanUpgrade(UpgradeKeys.CountResearchers));
        Assert.True(Missions.GetFreeExplorersCount() > 1);
    }

    [Fact]
    public void Researchers_who_are_called_back_bring_nothing_and_can_leave_again()
    {
        var balance = Me.Balance;
        Explorations.StartPlayerExploringCountry("france_country");
        Explorations.StopPlayerExploringCountry("france_country");
        Missions.UpdateMissions(1000);

        Assert.Equal((balance, false), (Me.Balance, Me.IsCountryExplored("france_country")));
        Explorations.StartPlayerExploringCountry("france_country");
        Missions.UpdateMissions(1000);
        Assert.True(Me.IsCountryExplored("france_country"));
    }

    [Fact]
    public void Researchers_are_bought_until_the_last_level_and_those_under_way_hurry_too()
    {
        Me.Balance = 1e9;
        Explorations.StartPlayerExploringCountry("japan_country");
        var mission = Missions.GetActiveMissions()[0];
        var speed = mission.Speed;
        foreach (var key in new[] { UpgradeKeys.CountResearchers, UpgradeKeys.SpeedExploring })
        {
            while (Explorations.IsPlayerExploringCanUpgrade(key))
                Assert.True(_world.Get<IWorldCountryShop>().Buy(new PlayerUpgradeShopItemData(PaperGame.Home, key)));

            Assert.False(_world.Get<IWorldCountryShop>().Buy(new PlayerUpgradeShopItemData(PaperGame.Home, key)));
        }

        var most = (int)Explorations.GetAllUpgradesGameData()[0].UpgradesLevels[^1].Value;
        Assert.Equal((most, most - 1), (Explorations.GetAllPlayerCountResearchers(), Missions.GetFreeExplorersCount()));
        Assert.True(mission.Speed > speed);

        // Not only levels make them faster.
        _world.Get<IWorldModificatorsManager>().AddModificator(
            Me.Key, new TagsFloatModificator(FloatModificatorOperation.Multiply, 1, 0, TagSets.ExplorationSpeed), isCanDublicate: true);
        speed = mission.Speed;
        Missions.UpdateMissions(1);
        Assert.Equal(2 * speed, mission.ProgressTime.CurrentTime);
    }

    [Theory]
    [InlineData("speed", 1.5, 1, 1)]
    [InlineData("money", 1, 1.5, 1)]
    [InlineData("resource", 1, 1, 3)]
    public void Bonuses_make_researchers_faster_and_let_them_bring_more(string tag, float speed, float money, int goods)
    {
        var before = Explorations.GenerateExploringCountry("japan_country")!;
        _world.Get<IWorldModificatorsManager>().AddModificators(
            Me.Key,
            [new TagsFloatModificator(FloatModificatorOperation.Multiply, tag == "resource" ? 2 : 0.5f, 0, [Tags.Exploration, tag])],
            isCanDublicate: true);

        var after = Explorations.GenerateExploringCountry("japan_country")!;

        Assert.Equal((before.Speed * speed, before.Reward * money), (after.Speed, after.Reward));
        Assert.All(after.ResourcesReward, reward => Assert.Equal(0, reward.ResourceCount % goods));
    }

    [Fact]
    public void A_custom_game_sets_how_long_explorations_take_and_what_they_pay()
    {
        var usual = Explorations.GenerateExploringCountry("japan_country")!;
        ((ICustomDataHandler)Explorations).CustomInit(new CustomData { ExplorationSpeed = 2, ExplorationIncome = 3 });
        var custom = Explorations.GenerateExploringCountry("japan_country")!;

        Assert.Equal(usual.ProgressTime.TargetTime / 2, custom.ProgressTime.TargetTime, 0.01);
        Assert.Equal(usual.Reward * 3, custom.Reward, 0.01);
    }

    private int CountGoods() =>
        _world.Get<IWorldCountriesManager>().GetMyCountryGameData()!.StrategicResources.Sum(resource => resource.Count);
}
