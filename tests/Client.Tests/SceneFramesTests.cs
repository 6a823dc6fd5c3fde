using Client.Scenes;
using Driver;
using Engine.Objects;

namespace Client.Tests;

public sealed class SceneFramesTests
{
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
