using System.Numerics;
using Client.Hud;
using Client.Lessons;
using Client.Map;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Storage;
using Game.Configuration.Keys;
using Game.Progress.Tutorial;
using Game.Saving;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Lessons;

public sealed class LessonTests
{
    private static readonly Key[] Keys = [Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.Digit1, Key.P];

    [Theory]
    [InlineData("france")]
    [InlineData("rwanda")]
    [InlineData("russia")]
    public void A_newcomer_is_led_from_his_first_steps_to_the_sea(string country)
    {
        var log = LoggingSystem.Listen();
        using var player = new Player(1600, 900);
        Begin(player, country);
        var lesson = player.Find<BaseTutorialScreen>()!;
        var tutorial = player.Program.Services.Get<ITutorialService>();
        foreach (var type in (TutorialType[])[TutorialType.Basic, TutorialType.Trade, TutorialType.Army])
        {
            if (type != TutorialType.Basic)
                tutorial.InvokeTutorial(type);

            var steps = Learn(player, lesson);
            Assert.Empty(log.Errors);
            Assert.False(lesson.IsOpen, $"He hangs after {string.Join(", ", steps.Select(step => step.Name))}. He reads: {string.Join(" | ", player.Texts())}");
            Assert.False(tutorial.IsNeedToShowTutorial(type));
        }

        // He has won his first war.
        Assert.Single(player.Program.Scenes.Active!.Container.Get<IWorldPlayersManager>().GetMyPlayerData().ColonizedCountriesKeys);
    }

    [Fact]
    public void Trade_is_taught_when_the_player_has_had_time_for_himself()
    {
        using var player = new Player();
        player.Program.Services.Get<IPreferences>().SetInt(PreferenceKeys.BasicTutorialDone, 1);
        Begin(player, "egypt");
        Assert.Null(player.Find<BaseTutorialScreen>());
        for (var i = 0; i < 2000 && player.Find<BaseTutorialScreen>() is null; i++)
            player.Frame(0.1);

        Assert.IsType<StartMissionStage>(player.Find<BaseTutorialScreen>()?.Current);
    }

    /// <summary>Does what the lesson asks for.</summary>
    /// <returns>The steps that it took.</returns>
    private static HashSet<Type> Learn(Player player, BaseTutorialScreen lesson)
    {
        var steps = new HashSet<Type>();
        for (var i = 0; i < 300 && lesson.Current is { } step; i++)
        {
            steps.Add(step.GetType());
            Follow(player, lesson);
            player.Wait(0.5);
        }

        return steps;
    }

    /// <summary>Clicks, drags, keys and other sizes of the window in no order, and now and then what the lesson asks for.</summary>
    [Fact]
    public void Nothing_that_a_newcomer_does_leaves_him_stuck()
    {
        var log = LoggingSystem.Listen();
        var chance = new Random(5);
        using var player = new Player();
        Begin(player, "egypt");
        var lesson = player.Find<BaseTutorialScreen>()!;
        var tutorial = player.Program.Services.Get<ITutorialService>();
        for (var round = 0; round < 4; round++)
        {
            for (var deed = 0; deed < 600 && lesson.IsOpen; deed++)
                Stumble(player, lesson, chance);

            Assert.False(lesson.IsOpen, $"Round {round} hangs at {lesson.Current?.GetType().Name}, which lights {lesson.Sight}. The player reads: {string.Join(" | ", player.Texts())}");
            Assert.False(tutorial.IsAnyTutorialActive);
            Assert.Empty(log.Errors);
            tutorial.InvokeTutorial((TutorialType)(round % 3 + 1));
        }
    }

    private static void Stumble(Player player, BaseTutorialScreen lesson, Random chance)
    {
        switch (chance.Next(12))
        {
            case 0:
                player.Press(Keys[chance.Next(Keys.Length)]);
                break;
            case 1:
                player.Resize(chance.Next(900, 2000), chance.Next(600, 1100));
                break;
            case 2:
                player.Turn(chance.Next(-5, 6));
                break;
            case 3 or 4:
                player.MoveTo(new Vector2(chance.NextSingle(), chance.NextSingle()) * player.Stage.Size);
                player.Click();
                break;
            case 5 when player.FindAll<Button>().Where(button => button.IsInteractable && button.Term != Terms.KnowSuchGames).ToList() is { Count: > 0 } buttons:
                player.Click(buttons[chance.Next(buttons.Count)]);
                break;
            case 6 or 7:
                player.Wait(1);
                break;
            default:
                Follow(player, lesson);
                player.Wait(0.3);
                break;
        }
    }

    private static void Begin(Player player, string country)
    {
        player.StartGame(isFirstTime: true);
        player.Until(() => player.Texts().Contains("Choose your country"));
        var countries = player.Program.Services.Get<ICountriesDataManager>();
        _ = player.Program.Services.Get<IGameLoader>().TryLoadNewGame(countries.GetCountrySettingsDataByKey(country + "_country")!);
        player.Until(() => player.Find<GameplayScreen>() is { IsOpen: true });
        if (player.Program.Services.Get<ITutorialService>().IsNeedToShowTutorial(TutorialType.Basic))
            player.Until(() => player.Find<BaseTutorialScreen>() is { IsOpen: true });
    }

    private static void Follow(Player player, BaseTutorialScreen lesson)
    {
        if (lesson.Sight is { IsQuiet: false, Widget: { } widget })
            player.Click(widget as Button ?? widget.AllBelow<Button>()[0]);
        else if (lesson.Sight is { IsQuiet: false, Country: { } country })
        {
            player.MoveTo(player.Find<GameMap>()!.Camera.ToScreen(country.Center));
            player.Click();
        }
        else if (lesson.NextButton.ActiveInHierarchy)
            player.Click(lesson.NextButton);
        else if (lesson.Current?.IsWatching == true && player.Find<Button>(button => button.Term == Terms.Continue || button.Name == "Close") is { } seen)
            player.Click(seen);
    }
}
