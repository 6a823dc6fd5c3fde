using System.Diagnostics;
using System.Globalization;
using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Saving;

namespace Game.Tests.Saving;

public sealed class KilledWhileSavingTests : IDisposable
{
    private const int Kills = 8;
    private const int GamesAtOnce = 30;

    private readonly DirectoryInfo _directory = Directory.CreateTempSubdirectory("meridian-test-");

    public void Dispose() => _directory.Delete(recursive: true);

    /// <summary>Each kill ends many games at once, most of them while they write a file.</summary>
    [Fact]
    public async Task Whenever_the_game_is_killed_the_last_complete_save_can_be_continued()
    {
        var random = new Random(1);
        for (var kill = 0; kill < Kills; kill++)
        {
            var folders = Enumerable.Range(0, GamesAtOnce).Select(game => Path.Combine(_directory.FullName, $"{kill}-{game}")).ToArray();
            var complete = await SaveUntilKilled(folders, random.Next(1, 300));
            Assert.NotEmpty(complete);
            await Parallel.ForEachAsync(folders, async (folder, _) =>
                Assert.True(await Continue(folder) >= complete.GetValueOrDefault(folder), $"{folder} has lost a save"));
        }
    }

    /// <returns>The last complete save in each folder.</returns>
    private static async Task<Dictionary<string, int>> SaveUntilKilled(string[] folders, int afterSaves)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Saver.dll");
        using var game = Process.Start(new ProcessStartInfo("dotnet", [program, .. folders]) { RedirectStandardOutput = true })!;
        var complete = new Dictionary<string, int>();
        for (var save = 0; save < afterSaves; save++)
            await Read();

        game.Kill();
        while (await Read())
        {
        }

        await game.WaitForExitAsync(TestContext.Current.CancellationToken);
        return complete;

        async Task<bool> Read()
        {
            if (await game.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken) is not { } line)
                return false;

            // The last line may be cut off, which only makes the number smaller.
            if (line.Split('|') is [var folder, { Length: > 0 } number])
                complete[folder] = int.Parse(number, CultureInfo.InvariantCulture);

            return true;
        }
    }

    /// <returns>The number of the save that the player would go on with; 0 when there is none.</returns>
    private static async Task<int> Continue(string path)
    {
        var folder = new DataFolder(path);
        using var preferences = new Preferences(folder, TimeProvider.System);
        using var storage = new StorageService(folder, new GameJson(GameRecordTypes.Create()));
        var saves = new SaveService();
        saves.Construct(storage, preferences, TimeProvider.System);
        await saves.InitAsync();
        return saves.GetLastSave() is { } last && await saves.LoadData(SaveNames.World + last.SaveType + last.Key) is { } world
            ? (int)world.TotalTime
            : 0;
    }
}
