using System.Numerics;
using Client.Hud;
using Client.Lessons;
using Client.Map;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Progress.Tutorial;
using Game.Saving;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Lessons;

public sealed class LessonTests
{
    // A small picture of the whole screen: nobody looks at it here, and it costs most of the time.
    private const int Width = 480;
    private const int Height = 270;

    private const double Step = Clock.LongestFrame;

    private static readonly Key[] Keys = [Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.Digit1, Key.P];

    private static readonly string[] FirstSteps =
    [
        Terms.LessonClickNeighbour, Terms.LessonExplore, Terms.LessonExplorersGone, Terms.LessonExplored, Terms.LessonOpenHome, Terms.LessonBuild,
        Terms.LessonUpgrade, Terms.LessonTemple, Terms.LessonReligionMap, Terms.LessonCollect, Terms.LessonHire, Terms.LessonAttack,
        Terms.LessonOpenColony, Terms.LessonCloseSheet, Terms.LessonEnd,
    ];

    private static readonly string[] Trade =
        [Terms.LessonSendFleet, Terms.LessonFleetBack, Terms.LessonLearn, Terms.LessonImproveFleets, Terms.LessonTicket];

    private static readonly string[] Navy =
        [Terms.LessonSubmarine, Terms.LessonTreasure, Terms.LessonOpenTreasure, Terms.LessonTurnDrums, Terms.LessonTakeTreasure];

    /// <summary>He learns everything there is, though he leans on the space bar all the time.</summary>
    [Fact]
    public void A_newcomer_is_led_from_his_first_steps_to_the_sea()
    {
        var log = LoggingSystem.Listen();
        using var player = new Player(Width, Height);
        var lesson = Begin(player, "france");
        Assert.Equal(FirstSteps, Learn(player, lesson));

        // He has won his first war.
        Assert.Single(player.Program.Scenes.Active!.Container.Get<IWorldPlayersManager>().GetMyPlayerData().ColonizedCountriesKeys);

        var tutorial = player.Program.Services.Get<ITutorialService>();
        tutorial.InvokeTutorial(TutorialType.Trade);
        Assert.Equal(Trade, Learn(player, lesson));
        tutorial.InvokeTutorial(TutorialType.Army);
        Assert.Equal(Navy, Learn(player, lesson));
        Assert.False(tutorial.IsAnyTutorialPending);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Trade_is_taught_when_the_player_has_had_time_for_himself()
    {
        using var player = new Player(Width, Height);
        player.Program.Services.Get<IPreferences>().SetInt(PreferenceKeys.BasicTutorialDone, 1);
        Load(player, "egypt");
        Pass(player, 140);
        Assert.Null(player.Find<BaseTutorialScreen>());
        for (var i = 0; i < 500 && player.Find<BaseTutorialScreen>() is null; i++)
            player.Frame(Step);

        Assert.IsType<StartMissionStage>(player.Find<BaseTutorialScreen>()?.Current);
    }

    [Theory]
    [InlineData("rwanda")]
    [InlineData("russia")]
    public void The_first_steps_can_be_taken_in_small_and_large_countries(string country)
    {
        using var player = new Player(Width, Height);
        Assert.Equal(FirstSteps, Learn(player, Begin(player, country)));
    }

    /// <summary>Does what the lesson asks for.</summary>
    /// <returns>The names of the sentences that he has read.</returns>
    private static List<string> Learn(Player player, BaseTutorialScreen lesson)
    {
        var read = new List<string>();
        for (var i = 0; i < 400 && lesson.Current is { } step; i++)
        {
            if (!lesson.Sight.IsNone && read.LastOrDefault() != step.Term)
                read.Add(step.Term);

            player.Press(Key.Space);
            Follow(player, lesson);
            Pass(player, 0.2);
        }

        return read;
    }

    private static void Pass(Player player, double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += Step)
            player.Frame(Step);
    }

    /// <summary>Clicks, drags, keys and other sizes of the window in no order, and now and then what the lesson asks for.</summary>
    [Fact]
    public void Nothing_that_a_newcomer_does_leaves_him_stuck()
    {
        var log = LoggingSystem.Listen();
        var chance = new Random(5);
        using var player = new Player(Width, Height);
        var lesson = Begin(player, "egypt");
        var tutorial = player.Program.Services.Get<ITutorialService>();
        foreach (var type in (TutorialType[])[TutorialType.Basic, TutorialType.Trade, TutorialType.Army])
        {
            if (!lesson.IsOpen)
                tutorial.InvokeTutorial(type);

            for (var deed = 0; deed < 600 && lesson.IsOpen; deed++)
                Stumble(player, lesson, chance);

            Assert.False(lesson.IsOpen, $"{type} hangs at {lesson.Current?.GetType().Name}, which lights {lesson.Sight}. The player reads: {string.Join(" | ", player.Texts())}");
            Assert.False(tutorial.IsAnyTutorialActive);
            Assert.Empty(log.Errors);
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
                player.Resize(chance.Next(300, 660), chance.Next(200, 360));
                break;
            case 2:
                player.Turn(chance.Next(-5, 6));
                break;
            case 3 or 4:
                player.MoveTo(new Vector2(chance.NextSingle(), chance.NextSingle()) * player.Stage.Size);
                player.Click();
                break;
            case 5 when player.FindAll<Button>().Where(button => button.IsInteractable && button != lesson.KnownButton).ToList() is { Count: > 0 } buttons:
                player.Click(buttons[chance.Next(buttons.Count)]);
                break;
            case 6 or 7:
                Pass(player, 0.4);
                break;
            default:
                Follow(player, lesson);
                Pass(player, 0.1);
                break;
        }
    }

    private static BaseTutorialScreen Begin(Player player, string country)
    {
        Load(player, country);
        player.Until(() => player.Find<BaseTutorialScreen>() is { IsOpen: true });
        return player.Find<BaseTutorialScreen>()!;
    }

    private static void Load(Player player, string country)
    {
        player.StartGame(isFirstTime: true);
        player.Until(() => player.Texts().Contains("Choose your country"));
        var countries = player.Program.Services.Get<ICountriesDataManager>();
        _ = player.Program.Services.Get<IGameLoader>().TryLoadNewGame(countries.GetCountrySettingsDataByKey(country + "_country")!);
        player.Until(() => player.Find<GameplayScreen>() is { IsOpen: true });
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
