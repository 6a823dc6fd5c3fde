using System.Runtime.ExceptionServices;
using System.Security.Cryptography;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.Saving;
using Game.World;
using Game.World.Records;
using Geography;
using Microsoft.Extensions.Time.Testing;

namespace Worlds;

/// <summary>The rules of the game without any graphics. Worlds are created in it, and played much faster than a player could.</summary>
public sealed class PaperGame : IDisposable
{
    public const string Home = "spain_country";

    private static readonly DateTimeOffset Today = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    /// <summary>It is large and never changes, so all games share it.</summary>
    private static readonly Lazy<WorldMap> Map = new(() => WorldMap.Load(ContentFolder.File(WorldMap.File)));

    private readonly DirectoryInfo _player = Directory.CreateTempSubdirectory("meridian-test-");
    private readonly Preferences _preferences;

    public PaperGame() : this(1) { }

    private PaperGame(int seed, string? saves = null)
    {
        if (saves != null)
            Copy(saves, _player.FullName);

        var folder = new DataFolder(_player.FullName);
        _preferences = new Preferences(folder, Time);
        Program.Add<TimeProvider>(Time).As<TimeProvider>();
        Program.Add(folder);
        Program.Add(_preferences).AsAll();
        Program.Add(new RandomSource(seed)).AsAll();
        Program.Add(Loop);
        Program.Add(Loop.Clock);
        Program.Add(Loop.Dispatcher);
        Program.Add(Map);
        Program.AddGame(new GameFolders(ContentFolder.Path, _player.FullName));
        Program.Start();
        Wait(Program.Get<IGameDataManager>().InitAsync);
    }

    /// <summary>The same seed gives the same worlds.</summary>
    public static PaperGame Seeded(int seed) => new(seed);

    /// <summary>A game with the saves of a player, whose own files stay as they are.</summary>
    public static PaperGame Of(string folder) => new(1, folder);

    public MainLoop Loop { get; } = new();
    public FakeTimeProvider Time { get; } = new(Today);

    /// <summary>What lives as long as the program.</summary>
    public Container Program { get; } = new();

    public WorldData World =>
        Program.Get<IWorldDataManager>().GetCurrentWorldData() ?? throw new InvalidOperationException("Make a world first.");

    /// <summary>Removes all units of a country.</summary>
    public static void Disarm(PlayerCountryData country)
    {
        foreach (var unit in country.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount = 0;
    }

    /// <summary>Every country that a player can choose.</summary>
    public static List<string> AllHomes()
    {
        using var game = new PaperGame();
        return [.. game.MakeWorld().AllCountries!.Select(country => country.Key)];
    }

    public WorldData MakeWorld(string homeKey = Home, string difficultyKey = DifficultyKeys.Normal)
    {
        var me = new WorldPlayerSettingsPresetData(homeKey, "#E8B34B", homeKey.Replace("_country", "_leader_0_leader"));
        Wait(async () => await await Program.Get<IWorldDataManager>().GenerateNewWorldData(new WorldSettingsPresetData(me, difficultyKey)));
        return World;
    }

    /// <summary>Writes the world into a folder from which the real program can go on with it.</summary>
    public void SaveTo(string folder)
    {
        Wait(() => Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        _preferences.Save();
        Copy(_player.FullName, folder);
    }

    /// <summary>A short hash of all that a save would hold. Worlds with the same hash are the same.</summary>
    public string Fingerprint()
    {
        using var save = new MemoryStream();
        new GameJson(GameRecordTypes.Create()).Write(save, World);
        return Convert.ToHexString(SHA256.HashData(save.ToArray()))[..16];
    }

    /// <summary>Moves the game until the work is done.</summary>
    public void Wait(Func<Task> start)
    {
        using var entered = Loop.Enter();
        var work = start();
        while (!work.IsCompleted)
        {
            Loop.Tasks.Sleep(1);
            Loop.Step(0);
        }

        if (work.Exception?.InnerException is { } failure)
            ExceptionDispatchInfo.Throw(failure);
    }

    /// <inheritdoc cref="Wait(Func{Task})"/>
    public T Wait<T>(Func<Task<T>> start)
    {
        T result = default!;
        Wait(async () => { result = await start(); });
        return result;
    }

    /// <summary>
    /// Completes what the last frame has begun, such as a change of owner. A normal frame would stop when its time is up.
    /// </summary>
    public void Settle()
    {
        using var entered = Loop.Enter();
        Loop.Dispatcher.DrainAll();
    }

    private static void Copy(string from, string to)
    {
        // A file that another thread is just writing may only have its backup here.
        var files = Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories)
            .Select(file => Path.Combine(Path.GetDirectoryName(file)!, SafeFile.NameOf(Path.GetFileName(file))))
            .ToHashSet();
        foreach (var file in files)
        {
            // Later versions bring their own rules.
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            if (Path.GetFileName(Path.GetDirectoryName(file)) == "Configs")
                continue;

            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            SafeFile.Read(file, content =>
            {
                using var written = File.Create(copy);
                content.CopyTo(written);
                return copy;
            });
        }
    }

    public void Dispose()
    {
        Program.Dispose();
        _player.Delete(recursive: true);
    }
}
