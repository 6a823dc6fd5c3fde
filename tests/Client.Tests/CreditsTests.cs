using Driver;
using Engine.Input;

namespace Client.Tests;

public sealed class CreditsTests
{
    [Fact]
    public void The_makers_of_the_pictures_are_named()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("Credits"));
        player.Click("Credits");

        var words = string.Join('\n', player.Texts());

        Assert.Contains("Lorc", words);
        Assert.Contains("creativecommons.org/licenses/by/3.0", words);
        Assert.DoesNotContain("](", words);

        player.Press(Key.Escape);
        Assert.DoesNotContain("Lorc", string.Join('\n', player.Texts()));
    }
}
