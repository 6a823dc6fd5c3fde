using System.Diagnostics;
using Client.Map;
using Engine;
using Engine.Display;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration;
using Game.Session;
using Game.World.Countries;
using Geography;

namespace Client.Scenes;

/// <summary>
/// Plays the beginning of a hidden world on another thread, while the player chooses his country. Most of a first start goes into compiling
/// code, so his own world then stands in half the time.
/// </summary>
public sealed partial class CompilerWarmUp
{
    private const double Frame = 1 / 60.0;

    /// <summary>Real seconds after which it is given up. On a slow computer it takes three.</summary>
    private const double Patience = 20;

    [Service] private Lazy<WorldMap> _world;
    [Service] private MapPreparation _map;
    [Service] private ICountriesDataManager _countries;
    [Service] private DataFolder _player;
    private Task? _play;

    /// <summary>Once is enough for all worlds that follow.</summary>
    public Task Begin()
    {
        var home = _countries.GetAllCountriesSettingsData()[0].Key;
        return _play ??= Task.Factory.StartNew(() => Play(home), TaskCreationOptions.LongRunning);
    }

    private void Play(string home)
    {
        // The saves of this world are deleted. After a crash they may still be here.
        var folder = _player.Folder("warm-up");
        try
        {
            Delete(folder);
            PlayIn(folder, home);
            Delete(folder);
        }
        catch (Exception failure)
        {
            // Without the warm-up, only the first start of a game takes longer.
            LoggingSystem.LogException(failure);
        }
    }

    private void PlayIn(DataFolder folder, string home)
    {
        using var surface = new MemorySurface(1280, 720);
        using var program = new GameProgram(surface, TimeProvider.System, folder, isSilent: true);

        // The map is large and never changes, so there is only one.
        var prepared = GameDataServices.BeginLoading(new GameFolders(ContentFolder.Path, folder.Path), usesSavedCopies: false);
        prepared.Add(_world);
        prepared.Add(_map);
        GameClient.Open(program, new StartWish(home), prepared);

        var start = Stopwatch.GetTimestamp();
        while (program.Scenes.Open is not [{ Name: nameof(SceneType.Gameplay) }] && Stopwatch.GetElapsedTime(start).TotalSeconds < Patience)
        {
            Thread.Yield();
            program.Frame(Frame);
        }

        program.Frame(Frame);
    }

    private static void Delete(DataFolder folder)
    {
        if (Directory.Exists(folder.Path))
            Directory.Delete(folder.Path, recursive: true);
    }
}
