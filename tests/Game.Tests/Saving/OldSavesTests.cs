using Foundation.Storage;
using Game.Configuration.Keys;
using Game.Economy.Loans;
using Game.Saving;
using Game.Tests.Economy;
using Game.World;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Saving;

/// <summary>The first versions of the game kept each record as one text inside its file.</summary>
public sealed class OldSavesTests : IDisposable
{
    private const string World = "WorldDataSaveAuto7";
    private const string Games =
        """{"SavingsInfo":"{\"AllSaves\":[{\"Key\":\"7\",\"Date\":\"2025.03.07 18:04:59\",\"Country\":\"Spain\"}]}"}""";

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

        // In old saves a country has a single factory. It is kept, and the other five places are added.
        Assert.Equal(6, home.StrategicResources.StartStrategicResources.Count);
        Assert.Equal(BuildingKeys.Industries, home.Productions!.Buildings.Select(factory => factory.Key));
        Assert.Equal(
            home.StrategicResources.StartStrategicResources.Select(resource => resource.Key),
            home.Productions.Buildings.Select(factory => factory.ResourceKey));
        Assert.Equal(BuildingKeys.Industries[1], Assert.Single(home.Productions.Buildings, factory => factory.IsBuilded).Key);

        _game.World.Player.Balance = 3000;
        _game.World.TrigeredTimedEvents = ["quiet_spring_day"];
        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        ContinueLastGame();

        Assert.Equal(3000, _game.World.Player.Balance);
        Assert.Equal(5, _game.World.Version);

        // The day has another name now, and mustn't come a second time.
        Assert.Equal(["quiet_streets_day"], _game.World.TrigeredTimedEvents);
    }

    [Fact]
    public void Levels_that_the_game_no_longer_has_become_the_highest_that_it_has()
    {
        const int gone = 99;
        _game.MakeWorld();
        var world = new PlayedWorld(_game);
        ResourcesTests.BuildFactory(world);
        var usual = FactoriesIncome();
        var home = _game.World.GetCountry(PaperGame.Home)!;
        foreach (var track in home.Productions!.Buildings.SelectMany(factory => factory.GetAllUpgrades())
            .Concat(home.Armies.Armies.SelectMany(army => army.Upgrades))
            .Concat(home.Military!.GetAllUpgrades())
            .Concat(_game.World.Player!.Loans!.GetAllUpgrades()))
            track!.CurrentUpgradeLevel = gone;

        home.Buildings.ForEach(building => building.CurrentUpgradeLevel = gone);

        world = world.LoadAgain();

        home = _game.World.GetCountry(PaperGame.Home)!;
        Assert.True(FactoriesIncome() > usual);
        Assert.True(world.Get<IWorldLoanManager>().GetCurrentLoanLimitValue() > 0);
        Assert.All(home.Buildings, building => Assert.InRange(building.CurrentUpgradeLevel, 1, gone - 1));
        Assert.All(
            home.Armies.Armies.SelectMany(army => army.Upgrades).Concat(home.Military!.GetAllUpgrades()),
            track => Assert.InRange(track!.CurrentUpgradeLevel, 1, gone - 1));
        world.Dispose();

        float FactoriesIncome() => world.Get<IWorldCountriesManager>().GetCountryIncome(PaperGame.Home).ProductionIncome;
    }

    [Fact]
    public void A_broken_list_of_games_is_written_anew_from_their_worlds()
    {
        Put("SavingsInfo", """{"SavingsInfo":"{\"AllSaves\":[{"}""");
        Put(World, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Saving", World)));

        _game.Wait(_game.Program.Get<ISaveService>().InitAsync);

        var found = Assert.Single(_game.Program.Get<ISaveService>().GetAllSaves().AllSaves);
        Assert.Equal(("7", "Spain"), (found.Key, found.Country));
        Assert.NotNull(found.GameDate);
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
