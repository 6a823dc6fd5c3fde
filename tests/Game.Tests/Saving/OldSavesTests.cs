using Foundation.Storage;
using Game.Configuration.Keys;
using Game.Economy.Trading;
using Game.Saving;
using Game.World;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Saving;

/// <summary>The first versions of the game kept each record as one text inside its file.</summary>
public sealed class OldSavesTests : IDisposable
{
    private const string World = "WorldDataSaveAuto7";
    private const string Games = """{"SavingsInfo":"{\"AllSaves\":[{\"Key\":\"7\",\"Date\":\"2025.03.07 18:04:59\",\"Country\":\"Spain\"}]}"}""";

    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_game_of_the_first_versions_goes_on_with_all_that_the_player_had()
    {
        Put("SavingsInfo", Games);
        Put(World, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saving", World)));

        ContinueLastGame();

        var home = _game.World.GetCountry(PaperGame.Home)!;
        var stocks = home.StrategicResources.StrategicResources.ToDictionary(stock => stock.Key, stock => stock.Count);
        Assert.Equal([PaperGame.Home, "portugal_country"], _game.World.Player!.GetAllCountriesKeys().OrderDescending());
        Assert.Equal(2750.5, _game.World.Player.Balance);
        Assert.Equal((7, 18, 9, 40), (stocks["food"], stocks["steel"], stocks["lithium"], stocks["uranium"]));

        // Six places for factories came later. The one that stands is kept.
        Assert.Equal(6, home.StrategicResources.StartStrategicResources.Count);
        Assert.Equal(BuildingKeys.Industries, home.Productions!.Buildings.Select(factory => factory.Key));
        Assert.Equal(
            home.StrategicResources.StartStrategicResources.Select(resource => resource.Key),
            home.Productions.Buildings.Select(factory => factory.ResourceKey));
        Assert.Equal(BuildingKeys.Industries[1], Assert.Single(home.Productions.Buildings, factory => factory.IsBuilded).Key);

        _game.World.Player.Balance = 3000;
        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        ContinueLastGame();

        Assert.Equal(3000, _game.World.Player.Balance);
        Assert.Equal(5, _game.World.Version);
    }

    [Fact]
    public void Factories_of_old_games_have_fewer_levels_now_that_bring_as_much()
    {
        const string capacity = """production_capacity_upgrade\",\"CurrentUpgradeLevel\":""";
        Put("SavingsInfo", Games);
        Put(World, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saving", World)).Replace(capacity + "2", capacity + "16"));

        // The second time, the levels are those of now.
        for (var time = 0; time < 2; time++)
        {
            ContinueLastGame();
            var factory = _game.World.GetCountry(PaperGame.Home)!.Productions!.Buildings.Single(factory => factory.IsBuilded);
            Assert.Equal((12, 1), (factory.CapacityIncomeUpgrade!.CurrentUpgradeLevel, factory.SpeedIncomeUpgrade!.CurrentUpgradeLevel));
            _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        }
    }

    [Fact]
    public void Ships_banks_and_science_centres_of_old_games_have_more_levels_now_that_bring_as_much()
    {
        _game.MakeWorld();
        var (home, trade) = (_game.World.GetCountry(PaperGame.Home)!, _game.World.Player!.Trading ??= new PlayerTradingData());
        _game.World.Version = 3;
        trade.ShipsCapacityUpgrade = new PlayerUpgradeData { Key = UpgradeKeys.ShipsCapacity, CurrentUpgradeLevel = 9 };
        var (bank, centre) = (Of(BuildingKeys.Bank), Of(BuildingKeys.ScienceCenter));
        (bank.CurrentUpgradeLevel, centre.CurrentUpgradeLevel) = (12, 5);

        _game.Program.Get<OldWorldsUpdate>().Update(_game.World);

        Assert.Equal((21, 16, 5), (trade.ShipsCapacityUpgrade.CurrentUpgradeLevel, bank.CurrentUpgradeLevel, centre.CurrentUpgradeLevel));

        PlayerBuildingData Of(string key) => home.Buildings.Single(building => building.Key == key);
    }

    [Fact]
    public void Fleets_of_old_games_stay_as_many_now_that_they_are_sold_one_by_one()
    {
        _game.MakeWorld();
        var trade = _game.World.Player!.Trading ??= new PlayerTradingData();
        _game.World.Version = 4;
        trade.CountShipsUpgrade = new PlayerUpgradeData { Key = UpgradeKeys.CountShips, CurrentUpgradeLevel = 7 };
        trade.ShipsCapacityUpgrade = new PlayerUpgradeData { Key = UpgradeKeys.ShipsCapacity, CurrentUpgradeLevel = 38 };

        _game.Program.Get<OldWorldsUpdate>().Update(_game.World);

        // Ten fleets, and the largest ships of all.
        var settings = _game.Program.Get<ITradingsDataManager>().GetCurrentTradingMissionSettingsData();
        Assert.Equal(10, settings.CountShipsUpgrade.GetUpgradeLevel(trade.CountShipsUpgrade.CurrentUpgradeLevel)!.Value);
        Assert.Equal(settings.ShipsCapacityUpgrade.UpgradesLevels[^1].Level, trade.ShipsCapacityUpgrade.CurrentUpgradeLevel);
    }

    [Fact]
    public void A_broken_list_of_games_is_written_anew_from_their_worlds()
    {
        Put("SavingsInfo", """{"SavingsInfo":"{\"AllSaves\":[{"}""");
        Put(World, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saving", World)));

        _game.Wait(_game.Program.Get<ISaveService>().InitAsync);

        var found = Assert.Single(_game.Program.Get<ISaveService>().GetAllSaves().AllSaves);
        Assert.Equal(("7", "Spain"), (found.Key, found.Country));
    }

    private void ContinueLastGame()
    {
        var saves = _game.Program.Get<ISaveService>();
        _game.Wait(saves.InitAsync);
        var last = saves.GetLastSave()!;
        Assert.NotEqual(default, last.GetDateTime());
        saves.SetCurrentSaveData(last);
        Assert.True(_game.Wait(() => _game.Program.Get<IWorldDataManager>().TryLoadWorldData(last.SaveType)));
    }

    private void Put(string name, string text) => _game.Program.Get<DataFolder>().Folder("saves").WriteText(name, text);
}
