using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;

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

    [Fact]
    public void A_text_is_typed_in_letter_by_letter_with_its_marks()
    {
        var label = new Label();
        _stage.Tweens.TextTween(label, "To <b>arms</b>!", 1).Ease(Ease.Linear);

        _stage.Pass(0.625);
        Assert.Equal("To <b>ar</b>", label.Text);

        _stage.Pass(0.375);
        Assert.Equal("To <b>arms</b>!", label.Text);
    }

    [Theory]
    [InlineData(0, 1, 30, 30)]
    [InlineData(170, -1, 30, 180)]
    [InlineData(-170, -1, 5, -175)]
    public void A_ship_turns_the_short_way_to_where_it_sails(float before, float way, float step, float after)
    {
        _stage.Ship.Rotation = before;

        _stage.Ship.RotationToMoveDirection(new Vector3(way, way > 0 ? 1 : 0, 0), step);

        Assert.Equal(after, _stage.Ship.Rotation, 0.01f);
    }
}
