using System.Globalization;
using Client.Hud;
using Driver;
using Engine.Widgets;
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
        Assert.DoesNotContain("Continue", player.Texts());

        player.Click("New game");
        player.Click(player.Find<TextField>()!);
        foreach (var letter in "Portu")
            player.Type(letter.ToString());

        player.Click("Portugal");
        player.Click("Begin");
        player.Until(() => player.Find<TimePanel>() != null);
        Assert.Contains("Portugal", player.Texts());

        player.Wait(5);
        var speeds = player.Find<TimePanel>()!.Speeds;
        player.Click(speeds[0]);
        var paused = Date(player);
        player.Wait(5);
        Assert.Equal(paused, Date(player));

        player.Click(speeds[3]);
        player.Wait(10);
        var left = Date(player);
        Assert.True(left > paused.AddDays(10), $"{left}");

        player.Click(player.Find<MenuButton>()!.Button);
        player.Until(() => player.Texts().Contains("Continue"));
        player.Click("Portugal");
        player.Until(() => player.Find<TimePanel>() != null);
        Assert.InRange(Date(player), left, left.AddDays(1));
        Assert.Empty(log.Errors);
    }

    private static DateTime Date(Player player)
    {
        player.Frame(0);
        var text = player.Texts().First(text => DateTime.TryParse(text, CultureInfo.InvariantCulture, out _));
        return DateTime.Parse(text, CultureInfo.InvariantCulture);
    }
}
