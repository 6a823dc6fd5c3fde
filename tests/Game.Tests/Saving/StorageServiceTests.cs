using Foundation.Logging;
using Foundation.Storage;
using Game.Saving;

namespace Game.Tests.Saving;

public sealed class StorageServiceTests : IDisposable
{
    private readonly DirectoryInfo _directory = Directory.CreateTempSubdirectory("meridian-test-");
    private readonly LogRecorder _log = LoggingSystem.Listen();
    private readonly StorageService _storage;

    public StorageServiceTests() => _storage = CreateStorage();

    public class Unit
    {
        public int Soldiers { get; set; }
    }

    public sealed class Fleet : Unit;

    public sealed class World
    {
        public List<Unit> Units { get; set; } = [];
    }

    private sealed class LivingWorld : ISnapshot
    {
        public int Day { get; set; }
        public object TakeSnapshot() => new LivingWorld { Day = Day };
    }

    public void Dispose() => _directory.Delete(recursive: true);

    [Fact]
    public async Task A_saved_world_is_loaded_with_its_kinds_of_units()
    {
        await _storage.SaveJSONStreamed("WorldDataSaveAuto1", new World { Units = [new Fleet { Soldiers = 3 }, new Unit()] });

        Assert.Equal("""{"Units":[{"$type":"Game.Units.Fleet, Game","Soldiers":3},{"Soldiers":0}]}""", Text("WorldDataSaveAuto1"));
        var world = await _storage.LoadJSONStreamed<World>("WorldDataSaveAuto1");
        Assert.IsType<Fleet>(world!.Units[0]);
        Assert.Null(await _storage.LoadJSONStreamed<World>("WorldDataSaveAuto2"));
    }

    [Fact]
    public async Task The_game_goes_on_while_its_save_is_written()
    {
        var world = new World { Units = [new Unit { Soldiers = 1 }] };
        var living = new LivingWorld { Day = 1 };

        var saves = Task.WhenAll(_storage.SaveJSONStreamed("world", world), _storage.SaveJSONStreamed("living", living));
        world.Units.Clear();
        living.Day = 2;
        await saves;

        Assert.Equal("""{"Units":[{"Soldiers":1}]}""", Text("world"));
        Assert.Equal("""{"Day":1}""", Text("living"));
    }

    [Fact]
    public async Task Writes_of_one_key_end_in_the_order_they_began()
    {
        var saves = Enumerable.Range(0, 20)
            .Select(number => _storage.SaveJSON("SavingsInfo", $"[{number}]", isUseNewThread: true))
            .ToList();

        Assert.Equal("[19]", await _storage.GetJSON("SavingsInfo", isUseNewThread: true));
        Assert.True(_storage.SaveJSON("SavingsInfo", "[20]", isUseNewThread: false).IsCompletedSuccessfully);
        Assert.Equal(("[20]", "[19]"), (Text("SavingsInfo"), Text("SavingsInfo.bak")));
        await Task.WhenAll(saves);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("""{"Units":[{"Soldiers":""")]
    [InlineData("\0\0\0\0")]
    public async Task A_lost_or_broken_save_falls_back_to_its_backup(string? broken)
    {
        const string good = """{"Units":[]}""";
        Put("save.bak", good);
        if (broken != null)
            Put("save", broken);

        Assert.Equal(good, await _storage.GetJSON("save", isUseNewThread: true));
        Assert.NotNull(await _storage.LoadJSONStreamed<World>("save"));
        Assert.DoesNotContain(_log.Entries, entry => entry.IsError);
    }

    [Fact]
    public async Task A_save_that_fails_says_so_and_leaves_the_last_one()
    {
        await _storage.SaveJSON("save", "[1]", isUseNewThread: true);
        _directory.CreateSubdirectory("save.tmp");

        await Assert.ThrowsAnyAsync<Exception>(() => _storage.SaveJSON("save", "[2]", isUseNewThread: true));

        Assert.Contains(_log.Entries, entry => entry.Text.StartsWith("Atomic save failed for key 'save': "));
        Assert.Equal("[1]", await _storage.GetJSON("save", isUseNewThread: true));
    }

    [Fact]
    public async Task Nothing_is_written_without_a_key_or_a_record()
    {
        await _storage.SaveJSON("", "[1]", isUseNewThread: true);
        await _storage.SaveJSONStreamed("", new World());
        await _storage.SaveJSONStreamed<World>("save", null);
        await Assert.ThrowsAsync<ArgumentException>(() => _storage.SaveJSON("../save", "[1]", isUseNewThread: true));

        Assert.Empty(_directory.GetFiles());
    }

    [Fact]
    public async Task Deleting_a_game_takes_all_its_files_and_no_other()
    {
        string[] others = ["WorldDataSaveAuto11", "WorldDataSaveQuick21.bak", "GlobalSaveData", "log-1.txt"];
        string[] own = ["WorldDataSaveAuto1", "WorldDataSaveAuto1.bak", "WorldDataSaveQuick1.tmp", "WorldDataSaveAuto1.broken2"];
        foreach (var name in others.Concat(own))
            Put(name, "[]");

        var late = _storage.SaveJSONStreamed("WorldDataSaveManual1", new World());
        await _storage.DeleteAllJSONWithKey("1");
        await _storage.DeleteAllJSONWithKey("");
        await _storage.DeleteAllJSONWithKey("Data");
        await late;

        Assert.Equal(others.Order(), _directory.GetFiles().Select(file => file.Name).Order());
    }

    [Fact]
    public async Task Saves_of_the_first_versions_can_still_be_read()
    {
        Put("SavingsInfo", """{"SavingsInfo":"{\"AllSaves\":[]}"}""");
        Put("Date", """{"Date":"2025-03-07T18:04:59"}""");
        Put("GlobalSaveData", """{"Colonies":3}""");

        Assert.Equal("""{"AllSaves":[]}""", await _storage.GetJSONOld("SavingsInfo", isUseNewThread: true));
        Assert.Equal("2025-03-07T18:04:59", await _storage.GetJSONOld("Date", isUseNewThread: false));
        Assert.Null(await _storage.GetJSONOld("GlobalSaveData", isUseNewThread: true));
        Assert.Null(await _storage.GetJSONOld("none", isUseNewThread: true));
    }

    private StorageService CreateStorage() =>
        new(new DataFolder(_directory.FullName), new GameJson(new RecordTypes("Game").Add("Game.Units", typeof(Fleet))));

    private string Text(string name) => File.ReadAllText(Path.Combine(_directory.FullName, name));
    private void Put(string name, string text) => File.WriteAllText(Path.Combine(_directory.FullName, name), text);
}
