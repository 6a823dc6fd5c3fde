using System.Diagnostics;
using System.Numerics;
using Client;
using Client.Hud;
using Client.Map;
using Client.Scenes;
using Client.Screens.World;
using Client.Widgets;
using Engine;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Progress.Leaders;
using Game.World.Effects;
using Game.World.Players;
using Geography;
using SkiaSharp;

namespace Driver;

/// <summary>
/// Plays without a window: sees what a player sees, uses the mouse and the keys, and lets time pass in fixed steps, as fast as it goes.
/// </summary>
public sealed class Player : IDisposable
{
    private const double FrameLength = 1 / 60.0;

    /// <summary>Of so many frames of a whole game, one is painted.</summary>
    private const int FramesForPicture = 60;

    /// <summary>Real seconds, in which even a slow and busy machine reads a file.</summary>
    private const double Patience = 120;

    /// <summary>Played seconds.</summary>
    private const double MostSecondsToClick = 10;

    // The map and the sounds never change, and to read them takes longer than most tests.
    private static readonly Lazy<WorldMap> Map = new(() => WorldMap.Load(ContentFolder.File(WorldMap.File)));
    private static readonly MapPreparation Ground = new();
    private static readonly SoundLibrary Sounds = new(ContentFolder.File("sounds"));

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "meridian-" + Path.GetRandomFileName());
    private bool _isGame;

    /// <summary>Until a world has begun, only frames are painted that a test asks for.</summary>
    private bool _looksAway;
    private int _frames;

    // Many games run in parallel and keep all threads busy. With more threads, background work of the games starts at once.
    static Player() => ThreadPool.SetMinThreads(8 * Environment.ProcessorCount, Environment.ProcessorCount);

    public Player(int width = 1280, int height = 720)
    {
        Surface = new MemorySurface(width, height);
        Program = new GameProgram(Surface, Time, new DataFolder(_folder), isSilent: true, Sounds);

        // The same random numbers in every run.
        Program.Services.Get<IRandomSource>().Seed = 1;
    }

    /// <summary>Raised after each frame, for measurements.</summary>
    public event Action? OnFrame;

    /// <summary>
    /// Whether each frame is painted, as for a real player. Painting takes most of the time, and tests seldom look at more than one frame.
    /// </summary>
    public bool SeesEachFrame { get; init; }

    /// <summary>Everything that the game stands on. Add services and plan scenes before you open one.</summary>
    public GameProgram Program { get; }

    public PlayedTime Time { get; } = new();

    public Stage Stage => Program.Stage;

    private MemorySurface Surface { get; }

    /// <summary>Starts the real game, as the program does.</summary>
    /// <param name="isFirstTime">Whether the game starts for the first time on this computer, with its lessons.</param>
    public void StartGame(bool isFirstTime = false)
    {
        if (!isFirstTime)
        {
            var preferences = Program.Services.Get<IPreferences>();
            preferences.SetString(PreferenceKeys.LastSession, "");
            foreach (var known in (string[])[
                PreferenceKeys.BasicTutorialDone,
                PreferenceKeys.TradeTutorialDone,
                PreferenceKeys.ArmyTutorialDone,
            ])
                preferences.SetInt(known, 1);
        }

        StartGame(new StartWish());
        UntilLoaded(() => Program.Scenes.Active is not null);
    }

    /// <summary>Starts the real game with the options of a command line. The world isn't ready yet when this returns.</summary>
    public void StartGame(StartWish wish)
    {
        _isGame = true;
        Program.Services.Add(Map);
        Program.Services.Add(Ground);
        GameClient.Open(Program, wish);
    }

    /// <summary>Starts the real game right in a new world.</summary>
    public void StartWorld(string country = "france")
    {
        _looksAway = true;
        StartGame(new StartWish(country));
        UntilLoaded(() => Find<GameplayScreen>() is { IsOpen: true });

        // Closes the card of the first chapter, after which the game begins.
        ReadChapter();
        _looksAway = false;
        ForgetLeadersBonuses();
    }

    /// <summary>Waits for the card of the chapter in which a session begins, and closes it.</summary>
    public void ReadChapter()
    {
        Until(() => Find<StorylineNewChapterPopup>() is { IsOpen: true });
        Press(Key.Escape);
        Until(() => Find<StorylineNewChapterPopup>() is null);
    }

    /// <summary>Opens a scene that holds nothing but these roots.</summary>
    public Scene Show(params SceneObject[] roots)
    {
        Program.Scenes.Plan("Test", scene =>
        {
            foreach (var root in roots)
                scene.Add(root);
        });
        return Open("Test");
    }

    /// <summary>Opens one of the planned scenes and waits until it stands.</summary>
    public Scene Open(string name)
    {
        Program.Start();
        var loading = Program.Scenes.Load(name);
        Until(() => loading.IsCompleted);
        Frame(0);
#pragma warning disable RS0030 // It has ended by now: this only hands over the scene or its error.
        return loading.GetAwaiter().GetResult();
#pragma warning restore RS0030
    }

    public void Frame(double seconds = FrameLength, Action? listen = null)
    {
        Time.Now += TimeSpan.FromSeconds(seconds);
        Surface.IsWatched = !_isGame || SeesEachFrame || seconds == 0 || (!_looksAway && ++_frames % FramesForPicture == 0);
        Program.Frame(seconds, listen);
        OnFrame?.Invoke();
    }

    /// <summary>Drags the window to another size.</summary>
    public void Resize(int width, int height)
    {
        Surface.Resize(width, height);
        Frame();
    }

    /// <summary>Lets real time pass, frame by frame.</summary>
    public void Wait(double seconds)
    {
        for (var left = seconds; left > 0; left -= FrameLength)
            Frame(Math.Min(left, FrameLength));
    }

    /// <summary>Lets real time pass in the longest steps that the game takes, where nothing has to be seen on the way.</summary>
    public void Skip(double seconds)
    {
        for (var left = seconds; left > 0; left -= Clock.LongestFrame)
            Frame(Math.Min(left, Clock.LongestFrame));
    }

    /// <summary>
    /// Plays on until something is true. Files are read and written in real time, so a busy machine also gets some real time before the
    /// test fails.
    /// </summary>
    public void Until(Func<bool> condition, double atMostSeconds = 30)
    {
        var left = atMostSeconds;
        var (start, last, pause) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp(), new SpinWait());
        for (; !condition(); left -= FrameLength)
        {
            if (left > 0)
            {
                Frame();
                continue;
            }

            if (Stopwatch.GetElapsedTime(start).TotalSeconds > Patience)
                throw new TimeoutException($"It hasn't happened within {atMostSeconds} s. The player reads: {string.Join(" | ", Texts())}");

            // Played time follows real time here, so that whatever appears late can still fade in.
            var now = Stopwatch.GetTimestamp();
            Frame(Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, FrameLength));
            last = now;
            pause.SpinOnce();
        }
    }

    /// <returns>The first match in tree order among everything that is switched on, or null.</returns>
    public T? Find<T>(Func<T, bool>? matches = null)
        where T : class => FindAll<T>().FirstOrDefault(found => matches?.Invoke(found) != false);

    public IEnumerable<T> FindAll<T>()
        where T : class =>
            Program.Scenes.Open.SelectMany(scene => scene.Roots).Where(root => root.Active).SelectMany(root => root.AllBelow<T>());

    public SceneObject Named(string name) =>
        Find<SceneObject>(found => found.Name == name) ?? throw new InvalidOperationException($"Nothing on display is called '{name}'.");

    /// <returns>The front-most widget with these words, in whole or else in part.</returns>
    public Widget WithText(string text)
    {
        var all = FindAll<Widget>().Where(widget => widget.VisibleText is not null && IsSeen(widget)).Reverse().ToList();
        return all.Find(widget => widget.VisibleText == text)
            ?? all.Find(widget => widget.VisibleText!.Contains(text, StringComparison.Ordinal))
            ?? throw new InvalidOperationException($"'{text}' is not on the screen. The player reads: {string.Join(" | ", Texts())}");
    }

    /// <returns>The button that sells this for a country, whatever it costs today.</returns>
    public PurchaseButton ThatSells(CountryShopItemData item) =>
        Find<PurchaseButton>(button => button.ActiveInHierarchy
            && Equals(button.Purchase, Program.Scenes.Active!.Container.Get<IWorldCountryShop>().Sell(item)))
        ?? throw new InvalidOperationException($"No button sells {item}. The player reads: {string.Join(" | ", Texts())}");

    /// <summary>All that can be read, in tree order.</summary>
    public IReadOnlyList<string> Texts() =>
        [.. FindAll<Widget>().Where(IsSeen).Select(widget => widget.VisibleText).OfType<string>().Where(text => text.Length > 0)];

    /// <summary>Moves the mouse to the middle of a widget.</summary>
    public void MoveTo(Widget widget)
    {
        Frame();
        MoveTo(widget.ScreenMiddle());
    }

    /// <param name="point">In units of the screen, from the bottom left.</param>
    public void MoveTo(Vector2 point) => Stage.Pointer.MoveTo(Stage.ToPixels(point));

    public void Click(string text) => Click(WithText(text));

    /// <summary>
    /// Waits until the widget takes clicks (new pop-ups ignore them for a moment), then clicks. One at the edge of the screen may never
    /// take any.
    /// </summary>
    public void Click(Widget widget, PointerButton button = PointerButton.Left)
    {
        while (Stage.IsDeaf || !ClickGuard.IsOverFor(widget))
            Frame();

        MoveTo(widget);
        for (var left = MostSecondsToClick; left > 0 && !Stage.Pointer.IsExpected; left -= FrameLength)
        {
            Frame();
            MoveTo(widget);
        }

        Click(button);
    }

    /// <summary>Clicks where the mouse is, without looking.</summary>
    public void Click(PointerButton button = PointerButton.Left)
    {
        Frame(listen: () => Stage.Pointer.Press(button, Stage.Keyboard));
        Frame(listen: () => Stage.Pointer.Release(button));
    }

    /// <summary>Drags from the middle of a widget, in units of the screen.</summary>
    public void Drag(Widget widget, Vector2 way, int frames = 10)
    {
        MoveTo(widget);
        var start = Stage.Pointer.Position;
        Frame(listen: () => Stage.Pointer.Press(PointerButton.Left, Stage.Keyboard));
        for (var i = 1; i <= frames; i++)
        {
            Frame();
            MoveTo(start + way * i / frames);
        }

        Frame(listen: () => Stage.Pointer.Release(PointerButton.Left));
    }

    public void Turn(float notches)
    {
        Stage.Pointer.Turn(notches);
        Frame();
    }

    /// <summary>Types into what has the focus.</summary>
    public void Type(string text)
    {
        Stage.Keyboard.Type(text);
        Frame();
    }

    public void Press(Key key)
    {
        while (Stage.IsDeaf || !ClickGuard.IsOverFor(Stage.Keyboard.Focus))
            Frame();

        Frame(FrameLength, () => Stage.Keyboard.Press(key));
        Stage.Keyboard.Release(key);
    }

    /// <summary>Waits for pictures that other threads paint. That takes real time, while tests play faster than real time.</summary>
    public void SeeAll()
    {
        // Pictures are requested when their widgets are painted, so a frame is painted first.
        Frame(0);
        UntilLoaded(() => FindAll<Widget>().All(widget => widget.IsComplete));
    }

    /// <summary>What the player sees now.</summary>
    public SKBitmap Look()
    {
        SeeAll();
        if (!Surface.IsWatched)
            Frame(0);

        using var picture = Stage.Surface.Snapshot();
        return SKBitmap.FromImage(picture);
    }

    public void SavePicture(string path)
    {
        using var picture = Look();
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>Ends the game, and keeps a copy of all that the player has on his disk.</summary>
    public void CopyFiles(string folder)
    {
        Program.Dispose();
        foreach (var file in Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(_folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public void Dispose()
    {
        Program.Dispose();
        Surface.Dispose();
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Plays on until other threads have loaded or painted something. Meanwhile the main thread sleeps, as in a window: games that run in
    /// parallel would take each other's time for frames in which nothing changes.
    /// </summary>
    private void UntilLoaded(Func<bool> condition) => Until(() =>
    {
        if (condition())
            return true;

        Program.Loop.Tasks.Sleep(1);
        return false;
    });

    /// <summary>What leaders are good at would count beside what a test does.</summary>
    private void ForgetLeadersBonuses()
    {
        var world = Program.Scenes.Active!.Container;
        var modifiers = world.Get<IWorldModificatorsManager>();
        foreach (var player in world.Get<IWorldPlayersManager>().GetAllPlayersData())
        {
            if (player.Leader is not { } leader)
                continue;

            foreach (var bonus in world.Get<ILeadersDataManager>().GetBonusesOf(leader).SelectMany(card => card.Modificators))
                modifiers.RemoveModificator(
                    player.Key,
                    modifiers.GetModificators(player.Key, bonus.Tags).Find(own => own.Type == bonus.Type && own.Value == bonus.Value));

            leader.Bonuses = [];
        }
    }

    private bool IsSeen(Widget widget)
    {
        for (SceneObject? above = widget; above is not null; above = above.Parent)
        {
            if (above is Widget { Alpha: 0 })
                return false;
        }

        return !widget.IsClippedAway;
    }
}
