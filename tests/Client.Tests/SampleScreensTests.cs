using Driver;
using Foundation.Logging;
using Samples.Screens;

namespace Client.Tests;

/// <summary>How a screen is tested: opened, read and clicked as a player would.</summary>
public sealed class SampleScreensTests
{
    [Fact]
    public void The_menu_waits_for_the_game_screen_and_comes_back()
    {
        using var player = new Player();
        player.Program.Scenes.Plan("Demo", DemoScene.Compose);
        player.Open("Demo");
        Assert.Equal(["Play"], player.Texts());

        player.Click("Play");
        Assert.Equal(["Play", "One moment…"], player.Texts());

        player.Wait(2.1);
        Assert.Equal(["Main menu"], player.Texts());

        player.Click("Main menu");
        Assert.Equal(["Play"], player.Texts());
    }

    [Fact]
    public void The_game_shows_a_picture_and_logs_no_error()
    {
        var log = LoggingSystem.Listen();
        using var player = new Player();

        player.StartGame();
        player.Until(() => player.Texts().Count > 0);

        using var picture = player.Look();
        Assert.True(picture.Pixels.Distinct().Count() > 50);
        Assert.Empty(log.Errors);
    }
}
