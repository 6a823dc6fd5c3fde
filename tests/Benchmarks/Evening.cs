using System.Globalization;
using System.Numerics;
using Client.Map;
using Client.Shell;
using Driver;
using Engine;
using Engine.Objects;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Benchmarks;

/// <summary>
/// A short evening late in the game, in a program that has just been started: code is cold, and most screens open for the first time. It
/// tells the longest frame of all that could stutter.
/// </summary>
internal sealed class Evening
{
    /// <summary>Lets this program play it in a window of some size, and nothing else.</summary>
    public const string Command = "--play-evening";

    private const int Colonies = 90;
    private const int BetweenRests = 6;
    private const int ArmyOfWinner = 10_000_000;
    private readonly int _width;
    private readonly int _height;
    private int _moves;
    private double _longest;
    private double _last;
    private double _collected;
    private double _pauses;

    private Evening(int width, int height) => (_width, _height) = (width, height);

    /// <summary>
    /// Prints a line for each thing that was done: what kind it was, its name, milliseconds, and how many of them went into collecting
    /// garbage.
    /// </summary>
    public static void Play(int width, int height)
    {
        NativeHeap.Share();
        MemoryCleanup.MakeFirstRoom();
        var evening = new Evening(width, height);
        evening.ComeToMenu();
        evening.RuleWorld();
    }

    private void ComeToMenu()
    {
        using var player = Begin();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));
        Tell("menu.comes", "MainMenu", () => player.Wait(1));
    }

    private void RuleWorld()
    {
        using var player = Begin();
        player.StartWorld();
        var world = player.Program.Scenes.Active!.Container;
        Tell("world.settles", "World", () =>
        {
            // Looks around first, since slow frames are felt most while the map moves.
            for (var second = 0; second < 8; second++)
            {
                player.MoveTo(player.Stage.Size / 2 + new Vector2(second, 0));
                player.Wait(0.9);
            }
        });
        player.Wait(2);
        Empire.Make(world, Colonies);
        player.Wait(4);
        WatchBattle("battle.begins.first", player, "Argentina", "argentina_country");
        player.Wait(8);

        for (var round = 0; round < 2; round++)
        {
            foreach (var opening in Opening.OfGame.Where(opening => opening.Name != nameof(IGameplayScreensManager.ShowGameOverScreen)))
            {
                // A resting mouse would count as a break, and then the game does its slow work.
                player.MoveTo(player.Stage.Size / 2 + new Vector2(_moves++ % 2, 0));
                player.Frame();
                var kind = opening.Name == nameof(IGameplayScreensManager.ShowMenuScreen) ? "menu.pause" : "screen.open";
                Tell(round == 0 ? kind + ".first" : kind, opening.Name, () =>
                {
                    opening.Open(player);
                    player.Wait(0.2);
                });
                Opening.CloseAll(player);

                // A break now and then, to read. So many sheets in a row would otherwise make more garbage than in a real game.
                if (_moves % BetweenRests == 0)
                    player.Wait(1.5);
            }
        }

        WatchBattle("battle.begins", player, "Brazil", "brazil_country");

        // By now the guns fire. A second later the country falls, which is news for the whole world.
        player.Wait(2);
        var hasFallen = false;
        world.Get<IWorldCountriesManager>().OnCountryOwnerChanged += (_, _, _) => hasFallen = true;
        Tell("battle.goes.on", "Battle", () => player.Wait(0.5));
        Tell("country.falls", "Battle", () =>
        {
            player.Until(() => hasFallen);
            player.Wait(0.1);
        });

        // Measured last, since it closes all other screens. Its camera flies over the whole world.
        Tell("game.ends", "GameOver", () =>
        {
            world.Get<IGameManager>().WonGame();
            player.Wait(6);
        });
    }

    /// <summary>Two others fight for a country that fills the window.</summary>
    private void WatchBattle(string kind, Player player, string place, string target)
    {
        var world = player.Program.Scenes.Active!.Container;
        var (map, countries) = (player.Find<GameMap>()!, world.Get<IWorldCountriesManager>());
        map.Camera.FlyTo(map.World.Find(place)!, 0, 0.25f);
        var me = world.Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        var attacker = countries.GetAllWorldCountriesData().First(country => country.CurrentOwnerPlayerKey != me && country.Key != target);

        // The country has to fall, whatever armies cost these days.
        foreach (var army in attacker.Armies.GetAllAbstractArmies())
            world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(
                attacker.CurrentOwnerPlayerKey!, attacker.Key, army.Key, army.Units[0].Key, ArmyOfWinner);

        player.Wait(1);
        Tell(kind, "Battle", () =>
        {
            world.Get<IWorldWarManager>().AttackCountry(attacker, countries.GetCountryData(target));
            player.Wait(0.5);
        });
    }

    private Player Begin()
    {
        var player = new Player(_width, _height) { SeesEachFrame = true };

        // As in a real window: work during the player's breaks belongs to the measured evening.
        player.Program.Services.Get<MemoryCleanup>().IsThorough = true;
        player.OnFrame += () =>
        {
            if (ThreadTime.Milliseconds - _last is var length && length > _longest)
                (_longest, _collected) = (length, GC.GetTotalPauseDuration().TotalMilliseconds - _pauses);

            // What is prepared on other threads would come too late for a player in a hurry.
            RunningGame.Pause(0.004);
            (_last, _pauses) = (ThreadTime.Milliseconds, GC.GetTotalPauseDuration().TotalMilliseconds);
        };
        return player;
    }

    private void Tell(string kind, string name, Action play)
    {
        (_longest, _last, _pauses) = (0, ThreadTime.Milliseconds, GC.GetTotalPauseDuration().TotalMilliseconds);
        play();
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture, $"{kind} {name.Replace(' ', '.')} {_longest:0.00} {_collected:0.00}"));
    }
}
