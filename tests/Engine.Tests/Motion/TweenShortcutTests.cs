using System.Numerics;
using Engine.Motion;

namespace Engine.Tests.Motion;

public sealed class TweenShortcutTests
{
    private readonly Stage _stage = new();

    [Fact]
    public void In_an_arc_things_go_sideways_first_and_up_late()
    {
        _stage.Tweens.MoveArcTween(_stage.Ship, new Vector2(16, 16), 1);

        _stage.Pass(0.5);
        Assert.Equal(Stage.At(12, 1), _stage.Ship.Position);

        _stage.Pass(0.5);
        Assert.Equal(Stage.At(16, 16), _stage.Ship.Position);
    }

    [Fact]
    public void An_arc_by_speed_takes_as_long_as_the_way_is_far()
    {
        var arc = _stage.Tweens.MoveArcBySpeed2DTween(_stage.Ship, new Vector2(4, -8), speed: 4);

        Assert.Equal(2, arc.Length);
        _stage.Pass(1);
        Assert.Equal(4, _stage.X);
    }
}
