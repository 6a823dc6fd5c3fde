using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Saving;
using Game.World.Records;

// Plays a game in each of the folders it is given, and saves all of them without a break until the process is killed. After each save it
// says which one is complete.
await Task.WhenAll(args.Select(folder => Task.Run(() => Play(new DataFolder(folder)))));

static async Task Play(DataFolder folder)
{
    const int savesPerGame = 5;
    using var preferences = new Preferences(folder, TimeProvider.System);
    using var storage = new StorageService(folder, new GameJson(GameRecordTypes.Create()));
    var saves = new SaveService();
    saves.Construct(storage, preferences, new SlowTime());
    await saves.InitAsync();

    var world = new WorldData
    {
        AllCountries = [.. Enumerable.Range(0, 200).Select(number => new PlayerCountryData { Key = $"country_{number}" })],
        AIPlayers = [],
        Player = new PlayerData(),
    };
    for (var save = 1; ; save++)
    {
        world.TotalTime = save;
        if (save % savesPerGame == 1)
        {
            saves.CreateNewSaving("Spain", "", ConfigType.Standard, SaveType.Quick);
            saves.CreateNewSaving("Spain", "", ConfigType.Standard, SaveType.Auto);
            await saves.SaveData(SaveNames.World + SaveType.Quick, world, SaveType.Quick);
        }

        await saves.SaveData(SaveNames.World + SaveType.Auto, world, SaveType.Auto);
        Console.WriteLine($"{folder.Path}|{save}");
    }
}

/// <summary>Lets more than a second pass between saves, as with a real player: the dates of two saves must differ.</summary>
internal sealed class SlowTime : TimeProvider
{
    private DateTimeOffset _now = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => _now += TimeSpan.FromSeconds(1);
}
