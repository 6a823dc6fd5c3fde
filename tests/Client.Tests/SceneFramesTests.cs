using Client.Scenes;
using Driver;
using Engine.Objects;

namespace Client.Tests;

public sealed class SceneFramesTests
{
    [Fact]
    public void Parts_that_wait_appear_after_their_time()
    {
        using var player = new Player();
        var part = new SceneObject { Active = false };
        player.Show(new SceneObject { Components = [new BaseLoader { ObjectsToEnable = [part], Delay = 1 }] }, part);

        player.Wait(0.5);
        Assert.False(part.Active);
        player.Wait(1);
        Assert.True(part.Active);
    }

    [Fact]
    public void Each_frame_of_a_session_is_told_early_and_late()
    {
        using var player = new Player();
        var frames = new GameStateMachine();
        var told = new List<string>();
        frames.OnUpdated += () => told.Add("frame");
        frames.OnLateUpdated += () => told.Add("late");
        player.Show(new SceneObject { Components = [frames] });
        told.Clear();

        player.Frame();
        player.Frame();
        Assert.Equal(["frame", "late", "frame", "late"], told);
    }
}
