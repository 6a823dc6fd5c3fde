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

    private static readonly string[] FirstSteps =
    [
        Terms.LessonClickNeighbour, Terms.LessonExplore, Terms.LessonExplorersGone, Terms.LessonExplored, Terms.LessonOpenHome, Terms.LessonBuild,
        Terms.LessonUpgrade, Terms.LessonTemple, Terms.LessonReligionMap, Terms.LessonCollect, Terms.LessonHire, Terms.LessonAttack,
        Terms.LessonOpenColony, Terms.LessonCloseSheet, Terms.LessonWon,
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
        var lesson = player.BeginFirstLesson("france");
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
        player.StartGame(isFirstTime: true);
        player.Load("egypt");
        player.Pass(140);
        Assert.Null(player.Find<BaseTutorialScreen>());
        for (var i = 0; i < 500 && player.Find<BaseTutorialScreen>() is null; i++)
            player.Frame(Clock.LongestFrame);

        Assert.IsType<StartMissionStage>(player.Find<BaseTutorialScreen>()?.Current);
    }

    [Theory]
    [InlineData("rwanda")]
    [InlineData("russia")]
    public void The_first_steps_can_be_taken_in_small_and_large_countries(string country)
    {
        using var player = new Player(Width, Height);
        Assert.Equal(FirstSteps, Learn(player, player.BeginFirstLesson(country)));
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
            player.Follow(lesson);
            player.Pass(0.2);
        }

        return read;
    }
}
