using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Logging;

namespace Engine.Tests.Motion;

public sealed class TweenTests
{
    private readonly Stage _stage = new();

    [Fact]
    public void A_tween_arrives_exactly_when_its_time_is_over()
    {
        var arrivals = 0;
        var tween = _stage.Sail(8, 1).OnComplete(() => arrivals++);

        _stage.Pass(0.5);
        Assert.Equal(4, _stage.X, 3);
        Assert.True(tween.IsActive);

        _stage.Pass(0.5);
        Assert.Equal(8, _stage.X);
        Assert.False(tween.IsActive);

        _stage.Pass(0.5);
        Assert.Equal(1, arrivals);
    }

    [Fact]
    public void A_pause_of_the_game_stops_game_time_tweens_only()
    {
        var other = new SceneObject();
        _stage.Sail(1, 1);
        _stage.Tweens.MoveX(other, 1, 1).InRealTime();
        _stage.Clock.TimeScale = 0;

        _stage.Pass(1);

        Assert.Equal(0, _stage.X);
        Assert.Equal(1, other.Position.X);
    }

    [Fact]
    public void A_ship_gets_faster_on_its_way_and_can_start_in_the_middle_of_it()
    {
        var tween = _stage.Sail(10, 10).GoTo(5);
        Assert.Equal(5, _stage.X, 3);

        _stage.Pass(1);
        tween.AtSpeed(4);
        _stage.Pass(0.5);

        Assert.Equal(8, _stage.X, 3);
        Assert.Equal(8, tween.Elapsed, 3);
        Assert.Equal(10, tween.Length);
    }

    [Theory]
    [InlineData(LoopType.Restart, 3, 1)]
    [InlineData(LoopType.BackAndForth, 3, 1)]
    [InlineData(LoopType.BackAndForth, 2, 0)]
    public void Rounds_end_where_their_last_one_leads(LoopType type, int rounds, float end)
    {
        _stage.Sail(1, 1).Loops(rounds, type);

        _stage.Pass(rounds - 0.5);
        Assert.Equal(0.5, _stage.X, 3);

        _stage.Pass(0.5);
        Assert.Equal(end, _stage.X);
        Assert.Equal(0, _stage.Tweens.Count);
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 8)]
    public void A_killed_tween_stays_or_jumps_to_its_end_and_says_so_once(bool complete, float x)
    {
        var ends = 0;
        var tween = _stage.Sail(8, 1).OnKill(() => ends++);
        _stage.Pass(0.5);

        tween.Kill(complete);
        _stage.Pass(1);

        Assert.Equal(x, _stage.X, 3);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void An_old_handle_does_not_touch_the_next_tween()
    {
        var old = _stage.Sail(1, 0.5);
        _stage.Pass(1);
        var next = _stage.Sail(9, 1);

        old.Kill();
        default(Tween).Complete();
        _stage.Pass(1);

        Assert.Equal(9, _stage.X);
        Assert.True(next.IsComplete);
    }

    [Fact]
    public void Tweens_end_with_their_target_their_owner_and_their_token()
    {
        var owner = new SceneObject();
        using var cancellation = new CancellationTokenSource();
        var value = new float[1];
        _stage.Sail(1, 1);
        _stage.Tweens.To(value, static v => v[0], static (v, x) => v[0] = x, 1, 1).Link(owner);
        _stage.Tweens.To(value, static v => v[0], static (v, x) => v[0] = x, 1, 1).Until(cancellation.Token);
        _stage.Pass(0.25);
        var reached = value[0];

        _stage.Ship.Destroy();
        owner.Destroy();
        cancellation.Cancel();
        _stage.Pass(0.25);

        Assert.Equal(0, _stage.Tweens.Count);
        Assert.Equal(reached, value[0]);
    }

    [Fact]
    public void Killing_a_subtree_finds_hidden_objects_and_spares_the_rest()
    {
        var hidden = new SceneObject { Active = false };
        var view = new SceneObject { Children = [new SceneObject { Children = [hidden] }] };
        _stage.Tweens.Scale(hidden, 3, 1);
        var mark = _stage.Tweens.To(new float[1], static v => v[0], static (v, x) => v[0] = x, 1, 1).WithId("mark");
        _stage.Sail(1, 1);

        Assert.Equal(1, _stage.Tweens.KillBelow(view, complete: true));
        Assert.Equal(new Vector2(3), hidden.LocalScale);
        Assert.Equal(1, _stage.Tweens.Kill("mark"));
        Assert.False(mark.IsActive);
        Assert.Equal(1, _stage.Tweens.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Waiting_for_a_tween_ends_with_it_however_it_ends(bool kill)
    {
        var tween = _stage.Sail(1, 1);
        var wait = tween.AsTask();
        _stage.Pass(0.5);
        Assert.False(wait.IsCompleted);

        if (kill)
            tween.Kill();

        _stage.Pass(kill ? 1 / 16.0 : 0.5);

        Assert.True(wait.IsCompletedSuccessfully);
        Assert.True(default(Tween).AsTask().IsCompleted);
    }

    [Fact]
    public void A_path_keeps_its_pace_and_tells_each_point()
    {
        var points = new List<int>();
        _stage.Tweens.Follow(_stage.Ship, [Stage.At(0), Stage.At(1), Stage.At(9), Stage.At(0)], 2, points.Add);

        _stage.Pass(1);
        Assert.Equal(9, _stage.X, 0.2f);

        _stage.Pass(1);
        Assert.Equal(0, _stage.X);
        Assert.Equal([0, 1, 2, 3], points);
    }

    [Fact]
    public void A_fast_traveller_misses_no_point_of_its_path()
    {
        var points = new List<int>();
        _stage.Tweens.Follow(_stage.Ship, [Stage.At(0), Stage.At(1), Stage.At(2), Stage.At(3)], 1, points.Add).GoTo(1);

        Assert.Equal([0, 1, 2, 3], points);
    }

    [Fact]
    public void All_that_is_seen_below_an_object_fades_together()
    {
        var (near, far) = (new Sprite(), new Sprite());
        var mark = new SceneObject { Children = [near, new SceneObject { Children = [far] }] };
        _stage.Tweens.FadeAll(mark, 0, 1);

        _stage.Pass(0.5);
        Assert.InRange(near.Alpha, 0.1f, 0.9f);
        Assert.Equal(near.Alpha, far.Alpha);

        _stage.Pass(0.5);
        Assert.Equal((0, 0), (near.Alpha, far.Alpha));
    }

    [Fact]
    public void A_jump_is_highest_halfway()
    {
        _stage.Tweens.Jump(_stage.Ship, Stage.At(4), 2, 1).Ease(Ease.Linear);

        _stage.Pass(0.5);
        Assert.Equal(Stage.At(2, 2), _stage.Ship.Position);

        _stage.Pass(0.5);
        Assert.Equal(Stage.At(4), _stage.Ship.Position);
    }

    [Fact]
    public void Shakes_and_punches_move_things_and_put_them_back()
    {
        var other = new SceneObject();
        _stage.Tweens.ShakePosition(_stage.Ship, 1, new Vector2(5));
        _stage.Tweens.PunchScale(other, new Vector2(0.5f), 1);
        var (farthest, biggest) = (0f, 0f);
        for (var i = 0; i < 15; i++)
        {
            _stage.Pass(1 / 16.0);
            farthest = Math.Max(farthest, _stage.Ship.Position.Length());
            biggest = Math.Max(biggest, other.LocalScale.X);
        }

        _stage.Pass(1 / 16.0);

        Assert.InRange(farthest, 1, 5.01f);
        Assert.InRange(biggest, 1.2f, 1.5f);
        Assert.Equal(Vector3.Zero, _stage.Ship.Position);
        Assert.Equal(Vector2.One, other.LocalScale);
    }

    [Fact]
    public void A_turn_takes_the_short_way()
    {
        _stage.Ship.Rotation = 350;
        _stage.Tweens.Turn(_stage.Ship, 10, 1).Ease(Ease.Linear);

        _stage.Pass(0.5);

        Assert.Equal(360, _stage.Ship.Rotation, 0.01f);
    }

    [Fact]
    public void A_tween_that_fails_is_logged_and_its_time_goes_on()
    {
        var log = LoggingSystem.Listen();
        var tween = _stage.Tweens.To(_stage.Ship, static _ => 0f, static (_, _) => throw new InvalidOperationException("torn sail"), 1, 1);
        _stage.Pass(0.5);

        Assert.True(tween.IsActive);
        _stage.Pass(0.5);

        Assert.False(tween.IsActive);
        Assert.Single(log.Entries);
    }

    [Fact]
    public void Ten_thousand_tweens_leave_no_garbage()
    {
        for (var i = 0; i < 10_000; i++)
            _stage.Tweens.MoveX(new SceneObject(), i, 60);

        Assert.Equal(0, Garbage.Of(() => _stage.Pass(1 / 16.0)));
    }

    [Fact]
    public void A_curve_runs_through_its_keys_with_their_slopes()
    {
        var curve = new Curve(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1, 1, 0), new CurveKey(2, 0));

        Assert.Equal([0, 0, 0.5f, 1, 0.5f, 0, 0], new[] { -1, 0, 0.5f, 1, 1.5f, 2, 3 }.Select(curve.At));
    }
}
