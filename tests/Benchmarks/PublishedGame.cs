using Driver;

namespace Benchmarks;

/// <summary>The program as players get it: how soon they see the menu and the world, and what it asks of their computer.</summary>
internal sealed class PublishedGame : IBenchmark
{
    private const int Starts = 6;

    /// <summary>What follows the first picture, such as loading the rest, is not idling.</summary>
    private const double SettlingSeconds = 5;

    private const double IdleSeconds = 10;

    public IReadOnlyList<string> Names =>
        [
            "start.window",
            "start.menu",
            "start.menu.work",
            "start.game",
            "start.game.work",
            "load.total",
            "load.late",
            "load.late.work",
            "idle.cpu",
            "idle.memory",
            "world.cpu",
            "world.cpu.paused",
            "world.memory",
        ];

    public IEnumerable<Figure> Run()
    {
        var folder = Directory.CreateTempSubdirectory("meridian-published").FullName;
        try
        {
            Published.Build("src/Desktop", folder);
            using var screen = new VirtualScreen();

            // The very first start leads past the menu.
            using (var game = new RunningGame(folder, screen))
            {
                game.Until(() => ShowsCountry(screen));
                game.Quit();
            }

            var starts = Repeat(() =>
            {
                using var game = new RunningGame(folder, screen);
                var (window, menu, work) =
                    (game.Until(screen.ShowsSomething), game.Until(() => ShowsMenu(screen)), game.MainThreadMilliseconds);
                var (world, workOfWorld) = BeginGame(game, screen);
                return (window, menu, work, world, workOfWorld);
            });
            yield return new Figure("start.window", Middle(starts.Select(start => start.Item1)), "ms");
            yield return new Figure("start.menu", Middle(starts.Select(start => start.Item2)), "ms");
            yield return new Figure("start.menu.work", Middle(starts.Select(start => start.Item3)), "ms");
            yield return new Figure("start.game", Middle(starts.Select(start => start.Item4)), "ms");
            yield return new Figure("start.game.work", Middle(starts.Select(start => start.Item5)), "ms");

            using (var game = new RunningGame(folder, screen, "--new-game", "france"))
            {
                game.Until(() => ShowsWorld(screen));
                game.Quit();
            }

            yield return new Figure("load.total", Middle(Repeat(() =>
            {
                using var game = new RunningGame(folder, screen, "--continue");
                return game.Until(() => ShowsWorld(screen));
            })), "ms");

            var late = Path.Combine(folder, "late");
            SaveEmpire(late);
            var loads = Repeat(() =>
            {
                using var game = new RunningGame(folder, screen, "--continue", "--data", late);
                return (game.Until(() => ShowsWorld(screen)), game.MainThreadMilliseconds);
            });
            yield return new Figure("load.late", Middle(loads.Select(load => load.Item1)), "ms");
            yield return new Figure("load.late.work", Middle(loads.Select(load => load.Item2)), "ms");

            using (var menu = new RunningGame(folder, screen))
            {
                RunningGame.Pause(SettlingSeconds);
                yield return new Figure("idle.cpu", menu.MeasureProcessor(IdleSeconds), "%");
                yield return new Figure("idle.memory", menu.Megabytes, "MB");
            }

            using var world = new RunningGame(folder, screen, "--continue");
            RunningGame.Pause(SettlingSeconds);
            yield return new Figure("world.cpu", world.MeasureProcessor(IdleSeconds), "%");
            yield return new Figure("world.memory", world.Megabytes, "MB");

            // The first button beside the date.
            screen.Click(666, 33);
            RunningGame.Pause(1);
            yield return new Figure("world.cpu.paused", world.MeasureProcessor(IdleSeconds), "%");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>A game of many hours, as it lies on the disk of its player.</summary>
    private static void SaveEmpire(string folder)
    {
        using var player = new Player();
        player.StartWorld();
        Empire.Make(player.Program.Scenes.Active!.Container, colonies: 90);
        player.Wait(5);
        player.Program.Application.QuitByOrder();
        player.Until(() => player.Program.Application.HasEnded);
        player.CopyFiles(folder);
    }

    /// <returns>Milliseconds, and how many of them the main thread worked.</returns>
    private static (double Passed, double Worked) BeginGame(RunningGame game, VirtualScreen screen)
    {
        // When there is a game to continue, the other entries of the menu stand lower.
        RunningGame.Pause(0.5);
        game.Click(200, screen.IsBright(160, 250, 60, 7) ? 323 : 237, () => ShowsCountry(screen));
        RunningGame.Pause(1);
        game.Click(1094, 570, () => screen.IsBright(760, 512, 100, 20));
        RunningGame.Pause(1);
        var before = game.MainThreadMilliseconds;
        return (game.Click(1094, 570, () => ShowsWorld(screen)), game.MainThreadMilliseconds - before);
    }

    /// <summary>The name of the country below its picture.</summary>
    private static bool ShowsCountry(VirtualScreen screen) => screen.IsBright(530, 518, 60, 22);

    /// <summary>The name of the game.</summary>
    private static bool ShowsMenu(VirtualScreen screen) => screen.IsBright(90, 110, 40, 40);

    /// <summary>The buttons beside the date. A leader with a long name moves them to the right.</summary>
    private static bool ShowsWorld(VirtualScreen screen) => screen.IsBright(650, 24, 60, 18);

    /// <summary>The first start also reads the files into the system's memory, so it doesn't count.</summary>
    private static List<T> Repeat<T>(Func<T> start) => [.. Enumerable.Range(0, Starts).Select(_ => start()).ToList().Skip(1)];

    private static double Middle(IEnumerable<double> values) => values.Order().ElementAt(Starts / 2 - 1);
}
