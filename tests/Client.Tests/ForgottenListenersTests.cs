using System.Runtime.CompilerServices;
using Client.Hud;
using Driver;
using Engine.Objects;
using Engine.Widgets;

namespace Client.Tests;

/// <summary>
/// A component that doesn't leave an event works on while it is hidden, or keeps a whole world in memory. These tests check all screens,
/// also new ones.
/// </summary>
public sealed class ForgottenListenersTests
{
    [Fact]
    public void What_is_closed_hears_nothing_of_the_game()
    {
        using var player = new Player();
        player.StartWorld();
        OpenAndCloseAll(player);
        foreach (var panel in player.FindAll<Canvas>().SelectMany(canvas => canvas.Children).ToList())
            panel.Active = false;

        // The map is kept up to date while it is hidden, and managers listen all the time.
        var hidden = ObjectReferences.ListenersToServices(player)
            .Where(found => found.Listener is { IsActive: false } and not BaseManagerWithEvents
                && found.Listener.Owner.GetInParents<Canvas>() is not null)
            .Select(found => $"{found.Listener.GetType().Name} still hears {found.Event}. Let it listen from WhenEnabled to WhenDisabled.")
            .ToList();
        Assert.True(hidden.Count == 0, string.Join('\n', hidden));
    }

    [Fact]
    public void Nothing_holds_on_to_a_world_that_was_left()
    {
        using var player = new Player();
        player.StartWorld();
        var world = Leave(player);

        // Animations and messages that last only a moment are over after a second. On a busy machine, other threads may still paint pictures.
        for (var tries = 0; tries < 10 && world.Exists(part => part.IsAlive); tries++)
        {
            player.Wait(1);
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect();
        }

        var left = world.Select(part => part.Target).OfType<object>().FirstOrDefault();
        Assert.True(left == null, $"'{left}' is held by {(left == null ? null : ObjectReferences.WayTo(left, player.Program))}");
    }

    // In a method of its own, so that no forgotten variable of the test is what holds on to it.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference> Leave(Player player)
    {
        OpenAndCloseAll(player);
        List<WeakReference> world = [.. player.Program.Scenes.Active!.FindAll<object>().Select(part => new WeakReference(part))];
        player.Click(player.Find<TimePanel>()!.Speeds[0]);
        player.LeaveToMenu("Save and leave");
        return world;
    }

    private static void OpenAndCloseAll(Player player)
    {
        foreach (var opening in Opening.OfGame)
        {
            opening.Open(player);
            Opening.CloseAll(player);
        }
    }
}
