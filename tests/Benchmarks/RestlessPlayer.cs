using System.Diagnostics;
using Client;
using Client.Hud;
using Client.Scenes;
using Driver;
using Engine;
using Engine.Display;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Storage;
using Game.Session;
using Game.World;
using SkiaSharp;

namespace Benchmarks;

/// <summary>
/// Plays the real window for hours, in no order, and tells what no player should meet: errors in the log, a picture that stands still, too
/// much memory. It knows what can be clicked, and has a real mouse and real keys.
/// </summary>
internal sealed class RestlessPlayer(GameProgram program, Random chance, SKSizeI screen) : ILogSink
{
    /// <summary>
    /// Lets this program play. Minutes, a seed for chance, and the size of the screen may follow: on a large one, he changes that of the
    /// window.
    /// </summary>
    public const string Name = "restless";

    /// <summary>The same, for the process that runs inside the virtual screen.</summary>
    private const string Inside = "inside";

    /// <summary>Real seconds. A longer frame looks as if the game had frozen.</summary>
    private const double LongestFrame = 15;
    private const double SecondsBetweenReports = 60;
    private const int DeedsRemembered = 12;
    private const string Window = "search --name ^Meridian$";

    // Clicked more often than chance would, so that the player enters a world and doesn't leave it at once.
    private static readonly string[] WaysIntoWorld = ["Begin", "Continue", "New game"];
    private static readonly string[] WaysOut = [Terms.MainMenu, Terms.NewGame, Terms.LoadLastSave];

    private static readonly string[] Keys =
        ["Escape", "Return", "space", "Tab", "BackSpace", "Delete", "Left", "Right", "Up", "Down", "Next", "p", "F10"];

    private readonly Queue<string> _deeds = new();
    private readonly long _start = Stopwatch.GetTimestamp();
    private Process? _hand;
    private long _lastFrame = Stopwatch.GetTimestamp();
    private double _slowest;
    private double _nextReport;
    private Scene? _world;
    private int _worlds;
    private int _count;
    private int _errors;

    private double Seconds => Stopwatch.GetElapsedTime(_start).TotalSeconds;

    public static int Run(string[] settings)
    {
        if (settings is [Inside, var time, var chance, var width, var height])
            return Play(int.Parse(time), int.Parse(chance), new SKSizeI(int.Parse(width), int.Parse(height)));

        var (minutes, seed, size) =
            (settings.ElementAtOrDefault(0) ?? "120", settings.ElementAtOrDefault(1) ?? "1", settings.ElementAtOrDefault(2) ?? "1280x720");

        // As players have it, since memory counts. In the repository, where the program finds the content.
        var folder = Path.Combine(Repository.Folder, "tests", "Benchmarks", "bin", Name);
        Published.Build("tests/Benchmarks", folder);
        using var screen = new VirtualScreen(size);
        using var player = Process.Start(new ProcessStartInfo(Path.Combine(folder, "Benchmarks"), [
            Name,
            Inside,
            minutes,
            seed,
            .. size.Split('x'),
        ])
        {
            Environment = { ["DISPLAY"] = screen.Name },
        })!;
        player.WaitForExit();
        return player.ExitCode;
    }

    private static int Play(int minutes, int seed, SKSizeI screen)
    {
        NativeHeap.Share();
        MemoryCleanup.MakeFirstRoom();
        var folder = Directory.CreateTempSubdirectory("meridian-restless").FullName;
        try
        {
            using var window = new GameWindow("Meridian", RendererChoice.Auto);
            using var program = new GameProgram(window.Surface, TimeProvider.System, new DataFolder(folder));
            var player = new RestlessPlayer(program, new Random(seed), screen);
            LoggingSystem.Sink = player;
            new Thread(player.WatchFrames) { IsBackground = true }.Start();

            // He may click "Quit", but the program stays open.
            program.Application.OnQuitting += () => Task.FromResult(false);
            program.Services.Add<CompilerWarmUp>();
            GameClient.Open(program, new StartWish("france", IsDeveloper: true));
            while (player.Seconds < minutes * 60)
            {
                program.Frame(player.NextFrame(), () => window.Listen(program));
                player.Act();
                RunningGame.Pause(1 / 60.0);
            }

            player.Report();
            return player._errors == 0 ? 0 : 1;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public void Write(LogEntry entry)
    {
        // The game also logs a victory as an error, and this player wins now and then.
        if (entry.IsError && !entry.Line.Contains("Won Game", StringComparison.Ordinal))
            Interlocked.Increment(ref _errors);

        Say($"{entry.Severity}: {entry.Line}\n  after {LastDeeds()}");
    }

    private double NextFrame()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_lastFrame, now).TotalSeconds;
        _slowest = Math.Max(_slowest, passed);
        Volatile.Write(ref _lastFrame, now);
        if (Seconds > _nextReport)
            Report();

        return passed;
    }

    /// <summary>Stops when a frame takes too long, and leaves the frozen game running for a debugger.</summary>
    private void WatchFrames()
    {
        while (Stopwatch.GetElapsedTime(Volatile.Read(ref _lastFrame)).TotalSeconds < LongestFrame)
            RunningGame.Pause(1);

        Interlocked.Increment(ref _errors);
        Say($"FROZEN for {LongestFrame} s, see process {Environment.ProcessId}\n  after {LastDeeds()}");
    }

    private void Report()
    {
        _nextReport = Seconds + SecondsBetweenReports;
        using var self = Process.GetCurrentProcess();
        var countries =
            program.Scenes.Active?.Container.Find<IWorldDataManager>()?.GetCurrentWorldData()?.Player?.GetAllCountriesKeys().Count;
        var objects = GC.GetGCMemoryInfo(GCKind.Any).HeapSizeBytes;
        Say($"{_count} deeds, {countries ?? 0} countries in world {_worlds}, {self.WorkingSet64 / 1e6:0} MB with {objects / 1e6:0} MB "
            + $"of objects, slowest frame {_slowest * 1000:0} ms, {_errors} errors");
        _slowest = 0;
    }

    private void Say(string text) => Console.WriteLine($"{Seconds / 60:0.0} min: {text}");

    private string LastDeeds()
    {
        lock (_deeds)
            return string.Join(", ", _deeds);
    }

    private void Act()
    {
        if (_hand is { HasExited: false })
            return;

        _hand?.Dispose();
        LookAround();
        var (deed, steps) = Choose();
        _hand = Process.Start("xdotool", steps.Split(' '));
        _count++;
        lock (_deeds)
        {
            _deeds.Enqueue(deed);
            if (_deeds.Count > DeedsRemembered)
                _deeds.Dequeue();
        }
    }

    /// <summary>Every other world is an old empire, which he would need days to build.</summary>
    private void LookAround()
    {
        var scene = program.Scenes.Active;
        if (scene?.Name != nameof(SceneType.Gameplay))
            _world = null;
        else if (_world != scene && scene.Roots.Any(root => root.AllBelow<TimePanel>().Any()))
        {
            _world = scene;
            if (_worlds++ % 2 == 1)
                Empire.Make(scene.Container);
        }
    }

    private (string Deed, string Steps) Choose()
    {
        // From then on, pixels of the window are pixels of the screen.
        if (_count == 0)
            return ("fill the screen", $"{Window} windowmove 0 0 windowsize {screen.Width} {screen.Height}");

        switch (chance.Next(20))
        {
            case < 9 when FindButton() is { } button:
                var (x, y) = PixelOf(button);
                return (
                    $"click '{(button.VisibleText is { Length: > 0 } text ? text : button.Icon?.Name)}'",
                    $"mousemove {x} {y} sleep 0.1 click --repeat {(chance.Next(8) == 0 ? 2 : 1)} --delay 60 1 sleep 0.2");
            case < 11:
                return ("click somewhere", $"mousemove {Somewhere()} sleep 0.1 click {(chance.Next(5) == 0 ? 3 : 1)} sleep 0.2");
            case 11:
                return (
                    "drag",
                    $"mousemove {Somewhere()} mousedown 1 sleep 0.05 mousemove {Somewhere()} sleep 0.05 mousemove {Somewhere()} sleep "
                        + "0.05 mouseup 1");
            case 12 or 13:
                return ("turn the wheel", $"mousemove {Somewhere()} click --repeat {chance.Next(1, 12)} --delay 30 {chance.Next(4, 6)}");
            case 14:
                return ("type", $"type --delay 40 {chance.Next(100000)}{(char)chance.Next('a', 'z' + 1)}");
            case 15 or 16:
                var key = Keys[chance.Next(Keys.Length)];
                return ($"press {key}", $"key {key} sleep 0.1");
            case 17 when chance.Next(4) == 0:
                var (width, height) = (chance.Next(1280, screen.Width + 1), chance.Next(720, screen.Height + 1));
                return ($"resize to {width} × {height}", $"{Window} windowsize {width} {height}");
            default:
                // Most screens hold the time.
                if (program.Services.Get<Foreground>().Top is not null)
                    return ("close", "key Escape sleep 0.3");

                var speed = chance.Next(1, 4);
                return ($"watch at speed {speed}", $"key {speed} sleep {chance.Next(1, 8)}");
        }
    }

    /// <summary>One that can be reached with the mouse, and doesn't end the program.</summary>
    private Button? FindButton()
    {
        var all =
            program.Scenes.Open.SelectMany(scene => scene.Roots).Where(root => root.Active).SelectMany(root => root.AllBelow<Button>());
        var buttons = all.Where(button => button is { IsInteractable: true, Term: not Terms.Quit }
            && program.Stage.CanTouch(button, button.ScreenMiddle())).ToList();
        if (_world is null && chance.Next(2) == 0 && buttons.Find(button => WaysIntoWorld.Contains(button.VisibleText)) is { } way)
            return way;

        if (_world is not null && chance.Next(20) > 0)
            buttons.RemoveAll(button => WaysOut.Contains(button.Term));

        return buttons.Count == 0 ? null : buttons[chance.Next(buttons.Count)];
    }

    private (int X, int Y) PixelOf(Widget widget)
    {
        var pixels = program.Stage.ToPixels(widget.ScreenMiddle());
        return ((int)pixels.X, program.Stage.Surface.Size.Height - (int)pixels.Y);
    }

    private string Somewhere() => $"{chance.Next(program.Stage.Surface.Size.Width)} {chance.Next(program.Stage.Surface.Size.Height)}";
}
