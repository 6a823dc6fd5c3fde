using Driver;
using Foundation.Logging;

namespace Client.Tests;

public sealed class GameFlowTests
{
    [Fact]
    public void A_player_begins_a_game_leaves_it_and_goes_on()
    {
        var log = LoggingSystem.Listen();
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));
        player.Wait(1);
        player.SavePicture("/tmp/session-menu.png");
        player.Click("New game");
        player.Wait(1);
        player.SavePicture("/tmp/session-choose.png");
        player.Click("Begin");
        player.Until(() => player.Texts().Any(text => text.Contains("2000")));
        player.SavePicture("/tmp/session-first.png");
        player.Wait(5);
        player.SavePicture("/tmp/session-world.png");
        Assert.Empty(log.Errors);
    }
}
