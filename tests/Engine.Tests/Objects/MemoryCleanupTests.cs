using System.Numerics;
using Driver;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;

namespace Engine.Tests.Objects;

public sealed class MemoryCleanupTests
{
    [Fact]
    public void Memory_is_tidied_once_and_only_when_the_player_rests_his_hands()
    {
        using var player = new Player();
        player.Show();
        var (stage, times) = (player.Stage, 0);
        player.Program.Services.Get<MemoryCleanup>().OnCleaning += () => times++;
        player.Program.Scenes.Unload(player.Program.Scenes.Active!);

        for (var moved = 1; moved <= 20; moved++)
        {
            stage.Pointer.MoveTo(new Vector2(moved));
            player.Wait(0.5);
        }

        stage.Keyboard.Press(Key.W);
        player.Wait(5);
        Assert.Equal(0, times);

        stage.Keyboard.Release(Key.W);
        player.Wait(10);
        Assert.Equal(1, times);
    }

    [Fact]
    public void Memory_is_cleaned_only_while_nothing_moves_on_the_screen()
    {
        using var player = new Player();
        player.Show(new Canvas { Children = [new Box { Width = 100, Height = 100, Style = BoxStyles.Panel }] });
        var times = 0;
        player.Program.Services.Get<MemoryCleanup>().OnCleaning += () => times++;
        player.Program.Scenes.Load("Test");
        player.Wait(0.1);
        var moving = player.Find<Box>()!;
        for (var frame = 0; frame < 600; frame++)
        {
            moving.Offset = new Vector2(frame % 50, 0);
            player.Frame();
        }

        Assert.Equal(0, times);

        player.Wait(1);
        Assert.Equal(1, times);
    }

    [Fact]
    public void What_a_long_game_leaves_behind_stops_only_players_who_are_away()
    {
        using var player = new Player();
        player.Show();
        player.Wait(10);
        var (memoryCleanup, times) = (player.Program.Services.Get<MemoryCleanup>(), 0);
        memoryCleanup.OnCleaning += () => times++;
        memoryCleanup.IsThorough = true;

        // Far more than what other tests allocate and free at the same time.
        var much = new byte[500_000_000];

        for (var moment = 0; moment < 6; moment++)
        {
            player.Stage.Pointer.MoveTo(new Vector2(moment));
            player.Wait(10);
        }

        Assert.Equal(0, times);

        player.Wait(40);
        Assert.Equal(1, times);
        GC.KeepAlive(much);
    }
}
