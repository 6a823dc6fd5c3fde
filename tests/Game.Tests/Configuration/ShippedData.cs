/*
 * Runs the game's own data loading against the real content folder and an empty temporary player
 * folder, so no earlier copy takes part. Services must be filled and started before InitAsync is
 * awaited; tests then only read from it.
 */
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration;

namespace Game.Tests.Configuration;

/// <summary>All data that ships with the game, loaded as at a start.</summary>
public sealed class ShippedData : IAsyncLifetime
{
    private readonly DirectoryInfo _player = Directory.CreateTempSubdirectory("meridian-test-");

    public Container Services { get; } = new();

    public async ValueTask InitializeAsync()
    {
        // A fixed seed keeps whatever is drawn while loading the same in each run.
        Services.Add(new RandomSource(1)).AsAll();
        Services.Take(GameDataServices.BeginLoading(new GameFolders(ContentFolder.Path, _player.FullName)));
        Services.Start();
        await Services.Get<IGameDataManager>().InitAsync();
    }

    public ValueTask DisposeAsync()
    {
        Services.Dispose();
        _player.Delete(recursive: true);
        return ValueTask.CompletedTask;
    }
}
