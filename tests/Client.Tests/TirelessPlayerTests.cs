using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Client.Hud;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Time;
using Game.Session;

namespace Client.Tests;

/// <remarks>TIRELESS=100 in the environment lets so many play, each for longer, and some of them in an old empire.</remarks>
public sealed class TirelessPlayerTests
{
    private const int UsualSeed = 3;
    private const int UsualDeeds = 200;
    private const int ManyDeeds = 1000;

    private static readonly Key[] Keys =
    [
        Key.Escape,
        Key.Enter,
        Key.Space,
        Key.Tab,
        Key.Backspace,
        Key.Delete,
        Key.Left,
        Key.Right,
        Key.Up,
        Key.Down,
        Key.PageDown,
        Key.Digit1,
        Key.Digit3,
        Key.P,
    ];

    /// <summary>Clicks, drags, types, looks away, leaves, goes on and begins anew, all in no order.</summary>
    [Fact]
    public void Nothing_that_a_player_does_breaks_the_game()
    {
        if (!int.TryParse(Environment.GetEnvironmentVariable("TIRELESS"), CultureInfo.InvariantCulture, out var players))
        {
            Play(UsualSeed, UsualDeeds);
            return;
        }

        var troubles = new ConcurrentBag<string>();
        Parallel.For(1, players + 1, new ParallelOptions { MaxDegreeOfParallelism = 3 }, seed =>
        {
            try
            {
                Play(seed, ManyDeeds);
            }
            catch (Exception trouble)
            {
                troubles.Add($"Player {seed}: {trouble}");
            }
        });
        Assert.True(troubles.IsEmpty, string.Join("\n\n", troubles));
    }

    private static void Play(int seed, int count)
    {
        var log = LoggingSystem.Listen();
        var chance = new Random(seed);
        using var player = new Player { SeesEachFrame = true };
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));

        var deeds = new List<string>();
        var worlds = new List<WeakReference>();

        while (deeds.Count < count)
        {
            // Random clicks rarely enter or leave a world, so it is done here.
            if (deeds.Count % UsualDeeds is 20 or 110)
                PlayOn(player);

            if (deeds.Count == UsualDeeds + 20 && seed % 2 == 0)
                Empire.Make(player.Program.Scenes.Active!.Container);

            deeds.Add(Act(player, chance));
            if (player.Find<TimePanel>() is { } world && worlds.LastOrDefault()?.Target != world)
                worlds.Add(new WeakReference(world));

            Assert.True(
                !log.Errors.Any(), $"After {deeds.Count} deeds, {string.Join(", ", deeds.TakeLast(30))}: {string.Join('\n', log.Errors)}");
        }

        // The game tidies up once the player has settled in.
        player.Wait(5);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.InRange(worlds.Count(world => world.IsAlive), 0, 2);
        Assert.True(worlds.Count > 1, $"The player came into {worlds.Count} worlds only. He reads: {string.Join(" | ", player.Texts())}");
    }

    /// <summary>Leads him into his last world, or into his first one.</summary>
    private static void PlayOn(Player player)
    {
        var scenes = player.Program.Services.Get<IGameScenesManager>();
        player.Until(HasArrived);

        // A save that was chosen earlier may finish loading only now, and open its world instead of the menu.
        for (var tries = 0; tries == 0 || (tries < 5 && scenes.CurrentScene != SceneType.MainMenu); tries++)
        {
            scenes.LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: true).Forget();
            player.Wait(1);
            player.Until(HasArrived);
        }

        player.Until(() => player.Texts().Contains("New game"));
        if (player.Texts().Contains("Continue"))
        {
            player.Click("Continue");
        }
        else
        {
            player.Click("New game");
            player.Until(() => player.Texts().Contains("Continue"));
            player.Click("Continue");
            player.Until(() => player.Texts().Contains("Begin"));
            player.Click("Begin");
        }

        player.Until(() => player.Find<TimePanel>() is not null);

        bool HasArrived() => scenes.CurrentScene == scenes.TargetScene && scenes.CurrentScene is SceneType.MainMenu or SceneType.Gameplay;
    }

    private static string Act(Player player, Random chance)
    {
        switch (chance.Next(14))
        {
            case < 5 when Buttons(player) is { Count: > 0 } buttons:
                var button = buttons[chance.Next(buttons.Count)];
                player.Click(button);
                return $"click '{button.VisibleText}'";
            case 5:
                player.MoveTo(Somewhere(player, chance));
                player.Click((PointerButton)chance.Next(3));
                return "click somewhere";
            case 6:
                player.Turn(chance.Next(-5, 6));
                return "turn the wheel";
            case 7:
                player.Type(((char)chance.Next('a', 'z' + 1)).ToString());
                return "type";
            case 8:
                var key = Keys[chance.Next(Keys.Length)];
                player.Press(key);
                return $"press {key}";
            case 9:
                player.MoveTo(Somewhere(player, chance));
                player.Frame(listen: () => player.Stage.Pointer.Press(PointerButton.Left, player.Stage.Keyboard));
                player.MoveTo(Somewhere(player, chance));
                player.Frame();
                player.Frame(listen: () => player.Stage.Pointer.Release(PointerButton.Left));
                return "drag";
            case 10:
                player.Program.Application.HasFocus = !player.Program.Application.HasFocus;
                return "look away or back";
            case 11:
                foreach (var other in Buttons(player).Where(other => other.IsAlive))
                    player.Click(other);

                return "click everything";
            default:
                player.Wait(chance.NextDouble() * 2);
                player.Until(() => Buttons(player).Count > 0);
                return "wait";
        }
    }

    private static Vector2 Somewhere(Player player, Random chance) =>
        new Vector2(chance.NextSingle(), chance.NextSingle()) * player.Stage.Size;

    /// <summary>All that can be pressed without ending the game.</summary>
    private static List<Button> Buttons(Player player) =>
        [.. player.FindAll<Button>().Where(button => button is { IsInteractable: true, Term: not Terms.Quit })];
}
