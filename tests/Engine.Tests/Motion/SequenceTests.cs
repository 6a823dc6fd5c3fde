using Engine.Motion;
using Engine.Objects;

namespace Engine.Tests.Motion;

public sealed class SequenceTests
{
    private readonly Stage _stage = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void Steps_follow_each_other_and_begin_where_the_last_one_ended()
    {
        _stage.Tweens.Sequence()
            .Append(_stage.Sail(4, 1))
            .AppendPause(0.5)
            .AppendCall(() => _calls.Add($"{_stage.X}"))
            .Append(_stage.Sail(4, 1).Relative())
            .InsertCall(0.25, () => _calls.Add("early"));

        _stage.Pass(1);
        Assert.Equal(4, _stage.X);

        _stage.Pass(1);
        Assert.Equal(6, _stage.X, 3);

        _stage.Pass(1);
        Assert.Equal(8, _stage.X);
        Assert.Equal(["early", "4"], _calls);
    }

    [Fact]
    public void A_joined_step_starts_with_the_last_one_and_an_inserted_one_at_its_time()
    {
        var (second, third) = (new SceneObject(), new SceneObject());
        _stage.Tweens.Sequence()
            .AppendPause(1)
            .Append(_stage.Sail(1, 1))
            .Join(_stage.Tweens.MoveX(second, 1, 0.5))
            .Insert(0.5, _stage.Tweens.MoveX(third, 1, 0.5));

        _stage.Pass(1);
        Assert.Equal((0, 0, 1), (_stage.X, second.Position.X, third.Position.X));

        _stage.Pass(0.5);
        Assert.Equal((0.5f, 1), (_stage.X, second.Position.X));
    }

    [Theory]
    [InlineData(LoopType.Restart, 1, 0)]
    [InlineData(LoopType.BackAndForth, 1, 0)]
    public void Rounds_of_a_sequence_play_all_steps_again(LoopType type, float afterOneRound, float afterTwo)
    {
        var sequence = _stage.Tweens.Sequence()
            .Append(_stage.Sail(2, 0.5).Relative())
            .Append(_stage.Sail(-1, 0.5).Relative())
            .AppendCall(() => _calls.Add("round"))
            .Loops(-1, type);

        _stage.Pass(0.75);
        Assert.Equal(1.5, _stage.X, 3);
        _stage.Pass(0.25);
        Assert.Equal(afterOneRound, _stage.X + (type == LoopType.Restart ? 1 : 0), 3);
        _stage.Pass(1);

        Assert.Equal(afterTwo, _stage.X, 3);
        Assert.True(sequence.IsActive);
        Assert.Equal(type == LoopType.Restart ? 2 : 1, _calls.Count);
    }

    [Fact]
    public void Sequences_nest_with_rounds_of_their_own()
    {
        var pulse = _stage.Tweens.Sequence().Append(_stage.Tweens.Scale(_stage.Ship, 2, 0.5)).Loops(4, LoopType.BackAndForth);
        _stage.Tweens.Sequence().Append(pulse).Append(_stage.Sail(1, 1));

        _stage.Pass(1.5);
        Assert.Equal(2, _stage.Ship.LocalScale.X, 3);
        Assert.Equal(0, _stage.X);

        _stage.Pass(1.5);
        Assert.Equal((1, 1), (_stage.Ship.LocalScale.X, _stage.X));
    }

    [Fact]
    public void A_handle_inside_a_sequence_controls_all_of_it()
    {
        var step = _stage.Sail(1, 1);
        var sequence = _stage.Tweens.Sequence().Append(step).AppendCall(() => _calls.Add("arrived"));
        _stage.Pass(0.5);
        Assert.True(step.IsActive);

        step.Complete();

        Assert.Equal(1, _stage.X);
        Assert.Equal(["arrived"], _calls);
        Assert.False(sequence.IsActive);
    }

    [Fact]
    public void A_missing_or_finished_step_is_left_out()
    {
        var old = _stage.Sail(1, 0);
        _stage.Pass(0.5);

        var sequence = _stage.Tweens.Sequence().Append(old).Append(default).Append(_stage.Sail(3, 1));

        Assert.Equal(1, sequence.Length);
    }

    [Fact]
    public void The_rest_goes_on_when_the_target_of_a_step_is_taken_away()
    {
        var missile = new SceneObject();
        _stage.Tweens.Sequence()
            .Append(_stage.Tweens.MoveX(missile, 1, 0.5))
            .AppendCall(() => _stage.Tweens.KillBelow(missile))
            .Append(_stage.Sail(1, 0.5));

        _stage.Pass(1);

        Assert.Equal(1, _stage.X);
    }

    [Fact]
    public void Endless_rounds_end_when_nothing_is_left_to_move()
    {
        _stage.Tweens.Sequence().Append(_stage.Tweens.Scale(_stage.Ship, 2, 0.5)).Loops(-1);
        _stage.Pass(1);

        _stage.Tweens.KillBelow(_stage.Ship);

        Assert.Equal(0, _stage.Tweens.Count);
    }

    [Fact]
    public void A_sequence_that_is_ended_in_the_frame_of_its_making_leaves_nothing_behind()
    {
        _stage.Tweens.Sequence().Append(_stage.Sail(1, 1)).Kill();
        _stage.Pass(0.5);
        _stage.Sail(5, 0.5);
        _stage.Tweens.MoveY(_stage.Ship, 5, 0.5);
        _stage.Pass(0.5);

        Assert.Equal(Stage.At(5, 5), _stage.Ship.Position);
    }
}
