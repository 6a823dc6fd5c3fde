using System.Runtime.CompilerServices;
using Client.Hud;
using Driver;

namespace Client.Tests;

public sealed class LeftWorldTests
{
    /// <summary>
    /// Whatever a feature forgets (a listener on an event of the program, a widget in somebody's list) holds its whole world. So this one test
    /// looks after all of them.
    /// </summary>
    [Fact]
    public void Nothing_holds_on_to_a_world_that_was_left()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));
        player.Click("New game");
        player.Click("Begin");
        var world = Visit(player);

        // A few frames later all that only passes by has passed.
        player.Wait(1);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        var left = world.Select(part => part.Target).OfType<object>().FirstOrDefault();
        Assert.True(left == null, $"'{left}' is held by {(left == null ? null : Holders.WayTo(left, player.Program))}");
    }

    // In a method of its own, so that no forgotten variable of the test is what holds on to it.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> Visit(Player player)
    {
        player.Until(() => player.Find<TimePanel>() != null);
        List<WeakReference> world = [.. player.Program.Scenes.Active!.FindAll<object>().Select(part => new WeakReference(part))];
        player.Wait(1);
        player.Click(player.Find<TimePanel>()!.Speeds[0]);
        player.Click(player.Find<MenuButton>()!.Button);
        player.Until(() => player.Texts().Contains("Continue"));
        return world;
    }
}
