using System.Text.RegularExpressions;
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
public sealed partial class DamagedSavesTests : IDisposable
{
    private static readonly string[] Countries = [PaperGame.Home, "portugal_country"];

    private readonly PaperGame _game = new();
    private readonly GameJson _json = new(GameRecordTypes.Create());
    private readonly DataFolder _folder;

    public DamagedSavesTests() => _folder = _game.Program.Get<DataFolder>().Folder("saves");

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_is_missing_in_a_saved_world_the_player_goes_on_or_is_told_and_no_later_save_is_spoiled(bool hasBackup)
    {
        var text = MakeSmallWorld();
        var name = SaveNames.World + SaveType.Auto + _game.Program.Get<ISaveService>().GetCurrentSaveData()!.Key;
        _folder.Delete(name);
        if (hasBackup)
            _folder.WriteText(name + SafeFile.BackupExtension, text);

        foreach (var damaged in WithGaps(text))
        {
            File.WriteAllText(_folder.PathOf(name), damaged);
            Assert.True(TryPlay() || !hasBackup, damaged);
        }
    }

    [Fact]
    public void Whatever_is_missing_in_the_list_of_games_or_in_what_outlasts_them_the_game_starts()
    {
        var saves = _game.Program.Get<ISaveService>();
        _game.MakeWorld();
        foreach (var damaged in WithGaps(_json.Write(saves.GetAllSaves())))
        {
            File.WriteAllText(_folder.PathOf(SaveNames.Index), damaged);
            _game.Wait(saves.InitAsync);
            Assert.NotNull(saves.GetLastSave());
        }

        var record = new GlobalSaveData { ManagerGlobalSaveDatas = [new()], DailyQuestsData = new() };
        record.GetCurrency("books");
        foreach (var damaged in WithGaps(_json.Write(record)))
        {
            File.WriteAllText(_folder.PathOf(SaveNames.Global), damaged);
            var global = new GlobalSaveService();
            global.Construct(
                _game.Program.Get<IStorageService>(), _game.Program.Get<ITicketsService>(), _game.Program.Get<ITutorialService>());
            _game.Wait(global.Init);
            _game.Wait(async () => (await global.GetData()).GetCurrency("tickets"));
        }
    }

    /// <summary>Few countries, so that hundreds of worlds can be read. Everything else is as it is after the first seconds.</summary>
    private string MakeSmallWorld()
    {
        var world = _game.MakeWorld();
        using (var played = new PlayedWorld(_game))
            played.Play(3);

        world.AllCountries!.RemoveAll(country => !Countries.Contains(country.Key));
        world.AIPlayers!.RemoveAll(player => !Countries.Contains(player.BaseCountryKey));
        return _json.Write(world);
    }

    /// <returns>False when the player is told that this world can't be played.</returns>
    private bool TryPlay()
    {
        if (!_game.Wait(() => _game.Program.Get<IWorldDataManager>().TryLoadWorldData(SaveType.Auto)))
            return false;

        try
        {
            using var played = new PlayedWorld(_game);
            played.Play(1);
        }
        catch (InvalidOperationException)
        {
            return false;
        }

        var saved = _json.Write(((ISnapshot)_game.World).TakeSnapshot());
        Assert.True(IsUnderstood(saved), saved);
        return true;
    }

    /// <summary>The record with a null in every kind of place where a record, a list or a text belongs, one at a time.</summary>
    private static IEnumerable<string> WithGaps(string text)
    {
        var record = JObject.Parse(text);
        var values = record.Descendants().Where(value => value is { Type: JTokenType.Object or JTokenType.Array or JTokenType.String });
        foreach (var value in values.DistinctBy(value => Number.Replace(value.Path, "")).ToList())
        {
            var gap = JValue.CreateNull();
            value.Replace(gap);
            yield return record.ToString(Formatting.None);
            gap.Replace(value);
        }
    }

    private bool IsUnderstood(string text)
    {
        try
        {
            return _json.Read<WorldData>(text) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number { get; }
}
