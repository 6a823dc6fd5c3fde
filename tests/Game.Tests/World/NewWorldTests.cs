using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Economy.Productions;
using Game.Progress.Leaders;
using Game.Saving;
using Game.World;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

public sealed class NewWorldTests : IDisposable
{
    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("spain_country")]
    [InlineData("vanuatu_country")]
    [InlineData("united_states_of_america_country")]
    public void Every_country_has_a_player_with_a_leader_armies_buildings_and_resources(string home)
    {
        var world = _game.MakeWorld(home);

        Assert.Equal(_game.Program.Get<ICountriesDataManager>().GetAllCountriesSettingsData().Count, world.AllCountries!.Count);
        Assert.Equal(home + "_main_player", world.Player!.Key);
        Assert.All(world.AllCountries, country =>
        {
            var owner = world.GetPlayer(country.CurrentOwnerPlayerKey)!;
            Assert.Same(owner, world.GetCountryOwner(country.Key));
            Assert.True(owner.IsPlayerCountry(country.Key));
            Assert.NotNull(_game.Program.Get<ILeadersDataManager>().GetLeaderInfo(owner.Leader!.Key));
            Assert.NotEmpty(country.Armies.Armies);
            Assert.All(country.Armies.Armies, army => Assert.Equal((country.Key, owner.Key), (army.OwnerCountryKey, army.OwnerPlayerKey)));
            Assert.NotEmpty(country.Buildings);
            Assert.InRange(country.StrategicResources.StartStrategicResources.Count, 3, 6);
            Assert.Equal(
                country.StrategicResources.GetResourceCount(),
                country.StrategicResources.StrategicResources.DistinctBy(stock => stock.Key).Count());
        });
    }

    [Fact]
    public void The_player_can_have_every_resource_and_a_factory_in_each_of_six_places()
    {
        var home = _game.MakeWorld().GetCountry(PaperGame.Home)!;
        var factories = _game.Program.Get<ICountryProductionBuildingsService>();

        Assert.All(ResourceKeys.All, resource => Assert.True(home.StrategicResources.HasResource(resource)));
        Assert.Equal(6, home.StrategicResources.StartStrategicResources.Count);
        Assert.All(BuildingKeys.Industries, industry => Assert.True(factories.IsBuildingAllowed(home.Key, industry)));

        factories.SetBuildingConstructed(home.Key, BuildingKeys.Industries[1]);
        var resource = home.StrategicResources.StartStrategicResources[1].Key;
        Assert.True(factories.IsBuildingConstructedByResourceKey(home.Key, resource));
        Assert.False(factories.IsBuildingConstructed(home.Key, BuildingKeys.Industries[0]));

        // Without any stock, a factory is known by its place alone.
        home.StrategicResources.StrategicResources.Clear();
        factories.GenerateDataFromResources(home);
        factories.SetBuildingConstructed(home.Key, BuildingKeys.Industries[0]);
        Assert.True(factories.IsBuildingConstructed(home.Key, BuildingKeys.Industries[0]));
        Assert.False(factories.IsBuildingConstructedByResourceKey(home.Key, resource));
    }

    [Fact]
    public void A_new_world_can_be_continued_from_its_first_second_on()
    {
        var made = _game.MakeWorld();
        made.Player!.Balance = 12345.5;
        var worlds = _game.Program.Get<IWorldDataManager>();
        var saves = _game.Program.Get<ISaveService>();
        _game.Wait(() => worlds.SaveGameState(SaveType.Quick));
        worlds.ResetWorldData();

        Assert.True(_game.Wait(() => worlds.TryLoadWorldData(SaveType.Quick)));

        var json = new GameJson(GameRecordTypes.Create());
        Assert.NotSame(made, _game.World);
        Assert.Equal(json.Write(made), json.Write(_game.World));
        Assert.Equal(PaperGame.Home, _game.World.GetPlayer(made.Player.Key)!.GetAllCountriesKeys().Single());
        Assert.False(worlds.IsNewWorldData);

        // The time of the save stays right after a change of the time zone.
        Assert.Equal(DateTimeKind.Local, _game.World.LastSaveTime.Kind);
        Assert.Equal(
            [SaveType.Quick, SaveType.Auto],
            saves.GetAllSaves().AllSaves.Where(save => save.Key == saves.GetCurrentSaveData()!.Key).Select(save => save.SaveType));
    }

    [Fact]
    public void A_save_that_was_not_awaited_overwrites_no_other_game()
    {
        var worlds = _game.Program.Get<IWorldDataManager>();
        var left = _game.MakeWorld();
        _game.Wait(() =>
        {
            var saving = worlds.SaveGameState(SaveType.Auto);
            worlds.ResetWorldData();
            left.Player!.Balance = 12345.5;
            return saving;
        });

        Assert.True(_game.Wait(() => worlds.TryLoadWorldData(SaveType.Auto)));
        Assert.NotEqual(12345.5, _game.World.Player!.Balance);
    }

    [Fact]
    public void Copying_a_world_to_save_it_is_not_felt()
    {
        var world = _game.MakeWorld();
        var copy = (WorldData)world.TakeSnapshot();
        world.AllCountries![3].Armies.Armies[0].Units[0].TotalCount = -1;
        Assert.NotEqual(-1, copy.AllCountries![3].Armies.Armies[0].Units[0].TotalCount);

        // As JSON, the copy would allocate and take ten times as much.
        Assert.InRange(Garbage.Of(() => world.TakeSnapshot()), 0, 2_000_000);
    }

    [Fact]
    public void A_broken_save_is_refused_and_a_leader_who_was_made_up_comes_back()
    {
        var worlds = _game.Program.Get<IWorldDataManager>();
        var made = _game.MakeWorld();
        made.AIPlayers![5].Leader!.Key = "nobody_knows_him";
        _game.Wait(() => worlds.SaveGameState(SaveType.Auto));
        made.AllCountries![7].CurrentOwnerCountryKey = "atlantis_country";
        _game.Wait(() => worlds.SaveGameState(SaveType.Quick));

        Assert.False(_game.Wait(() => worlds.TryLoadWorldData(SaveType.Quick)));
        Assert.Same(made, worlds.GetCurrentWorldData());

        Assert.True(_game.Wait(() => worlds.TryLoadWorldData(SaveType.Auto)));
        Assert.NotNull(_game.Program.Get<ILeadersDataManager>().GetLeaderInfo(_game.World.AIPlayers![5].Leader!.Key));
    }

    [Fact]
    public void A_country_that_does_not_exist_can_not_be_played() =>
        Assert.Contains("atlantis_country", Assert.Throws<InvalidDataException>(() => _game.MakeWorld("atlantis_country")).Message);
}
