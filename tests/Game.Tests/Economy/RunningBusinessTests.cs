using Game.Economy.Boosts;
using Game.Economy.Loans;
using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Saving;
using Game.World;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Economy;

public sealed class RunningBusinessTests : IDisposable
{
    private const string Seller = "france_country_ai_player";

    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_game_saved_in_the_middle_of_everything_goes_on_where_it_was_and_nothing_comes_twice()
    {
        _game.MakeWorld();
        var world = new PlayedWorld(_game);
        Begin(world);
        world.Play(20.5);
        var before = StateOf(world);
        Assert.DoesNotContain(0, before);

        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        world.Dispose();
        _game.Program.Get<IWorldDataManager>().ResetWorldData();
        Assert.True(_game.Wait(() => _game.Program.Get<IWorldDataManager>().TryLoadWorldData(SaveType.Auto)));
        using var loaded = new PlayedWorld(_game);

        Assert.Equal(before, StateOf(loaded));

        // Boosts run in real time, and this world runs at ten times the speed.
        Assert.Equal(57, _game.Wait(_game.Program.Get<IGlobalSaveService>().GetData).IncomeBoostsSecondsDurationLeft[100]);

        var mission =
            Assert.Single(loaded.Get<IWorldTradingsMissionsManager>().GetAllTargetStatusMissions(TradingMissionStatus.Processing));
        var paid = new List<float>();
        loaded.Get<IWorldTradingsMissionsManager>().OnReceivedMoneyFromMission += (_, money) => paid.Add(money);
        var promised = mission.IncomeReward + mission.AdditionalReward;
        loaded.Play(mission.ProgressDurationTimeData.TargetTime - mission.ProgressDurationTimeData.CurrentTime - 1);
        Assert.Empty(paid);

        loaded.Play(2000);
        Assert.Equal([promised], paid);
        Assert.Empty(_game.World.Player!.Loans!.Loans);
        Assert.Equal(0, loaded.Get<IStrategicResourcesTradingService>().GetBoughtResourceCountToMyPlayer(SoldByFrance, Seller).Bought);
        Assert.False(loaded.Get<IIncomeBoostService>().IsActive);
    }

    private string SoldByFrance => _game.World.GetCountry("france_country")!.StrategicResources.StrategicResources[0].Key;

    private void Begin(PlayedWorld world)
    {
        ResourcesTests.BuildFactory(world);
        var me = _game.World.Player!;
        var home = _game.World.GetCountry(me.BaseCountryKey)!;
        foreach (var stock in home.StrategicResources.StrategicResources)
            stock.Count = 20;

        var countries = world.Get<IWorldCountriesManager>();
        countries.ExploreCountry(me.Key, "france_country");
        countries.ExploreCountry(me.Key, "italy_country");
        world.Play(1);
        var trade = world.Get<IWorldTradingsMissionsManager>();
        Assert.True(trade.StartMission(trade.GetAllMissions()[0]));

        me.Balance = 1e6;
        while (world.Get<IStrategicResourcesTradingService>().TryBuyResourcesFromCountryToMyPlayer(SoldByFrance, Seller)) { }

        world.Get<IWorldLoanManager>().TakeLoan(500);
        world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 60);
    }

    private List<double> StateOf(PlayedWorld world)
    {
        var me = _game.World.Player!;
        var missions = world.Get<IWorldTradingsMissionsManager>().GetAllMissions();
        var stocks = _game.World.GetCountry(me.BaseCountryKey)!.StrategicResources.StrategicResources;
        return
        [
            me.Balance,
            me.Loans!.Loans[0].LoanTime.CurrentTime,
            world.Get<IWorldTradingsMissionsManager>().GetCountUsedFleets(),
            world.Get<IStrategicResourcesTradingService>().GetResourcesTimerToMyPlayer(Seller),
            stocks.Sum(stock => stock.Count),
            stocks.Sum(stock => stock.CurrentProductionCooldown),
            .. missions.Select(mission => (double)mission.IncomeReward + mission.AdditionalReward),
            missions.Sum(mission => mission.ProgressDurationTimeData.CurrentTime),
        ];
    }
}
