using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.Saving;
using Game.World;
using Game.World.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Worlds;

namespace Game.Tests.Saving;

/// <summary>A disk that fails, or a player who edits his files, leaves gaps where the game counts on something.</summary>
public sealed class DamagedSavesTests(PaperGame game) : IClassFixture<PaperGame>
{
    private static readonly string[] Countries = [PaperGame.Home, "portugal_country", "france_country"];

    private readonly GameJson _json = new(GameRecordTypes.Create());
    private readonly DataFolder _folder = game.Program.Get<DataFolder>().Folder("saves");

    [Fact]
    public void Whatever_is_missing_in_a_saved_world_the_player_goes_on_and_can_save_again()
    {
        var text = MakeSmallWorld();
        var name = SaveNames.World + SaveType.Auto + game.Program.Get<ISaveService>().GetCurrentSaveData()!.Key;
        _folder.WriteText(name + SafeFile.BackupExtension, text);

        var understood = 0;
        foreach (var damaged in WithGaps(text))
        {
            if (!IsUnderstood<WorldData>(damaged))
                continue;

            understood++;
            File.WriteAllText(_folder.PathOf(name), damaged);
            Assert.True(game.Wait(() => game.Program.Get<IWorldDataManager>().TryLoadWorldData(SaveType.Auto)), damaged);

            using var played = new PlayedWorld(game);
            played.Play(2);
            Assert.True(IsUnderstood<WorldData>(_json.Write(((ISnapshot)game.World).TakeSnapshot())), damaged);
        }

        Assert.InRange(understood, 10, 100);
    }

    [Fact]
    public void Whatever_is_missing_in_the_list_of_games_or_in_what_outlasts_them_the_game_starts()
    {
        var saves = game.Program.Get<ISaveService>();
        game.MakeWorld();
        foreach (var damaged in WithGaps(_json.Write(saves.GetAllSaves())))
        {
            File.WriteAllText(_folder.PathOf(SaveNames.Index), damaged);
            game.Wait(saves.InitAsync);
            Assert.NotNull(saves.GetLastSave());
        }

        var record = new GlobalSaveData { ManagerGlobalSaveDatas = [new()], DailyQuestsData = new() };
        record.GetCurrency("books");
        foreach (var damaged in WithGaps(_json.Write(record)))
        {
            File.WriteAllText(_folder.PathOf(SaveNames.Global), damaged);
            var global = new GlobalSaveService();
            global.Construct(game.Program.Get<IStorageService>(), game.Program.Get<ITicketsService>(), game.Program.Get<ITutorialService>());
            game.Wait(global.Init);
            game.Wait(async () => (await global.GetData()).GetCurrency("tickets"));
        }
    }

    /// <summary>Few countries, so that thousands of worlds can be read. Everything else is as it is after the first seconds.</summary>
    private string MakeSmallWorld()
    {
        var world = game.MakeWorld();
        using (var played = new PlayedWorld(game))
            played.Play(3);

        world.AllCountries!.RemoveAll(country => !Countries.Contains(country.Key));
        world.AIPlayers!.RemoveAll(player => !Countries.Contains(player.BaseCountryKey));
        return _json.Write(world);
    }

    private static IEnumerable<string> WithGaps(string text)
    {
        var record = JObject.Parse(text);
        foreach (var value in record.Descendants().Where(value => value is not JProperty && value.Type != JTokenType.Null).ToList())
        {
            var gap = JValue.CreateNull();
            value.Replace(gap);
            yield return record.ToString(Formatting.None);
            gap.Replace(value);
        }
    }

    private bool IsUnderstood<T>(string text)
    {
        try
        {
            return _json.Read<T>(text) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
