using System.Numerics;
using Engine.Motion;
using Engine.Objects;

namespace Engine.Widgets.Helpers;

/// <summary>Lets objects grow and shrink as long as it is switched on.</summary>
public sealed class ObjectsScalePinPong : Component
{
    private Tweens _tweens = null!;
    private Tween _tween;

    public IReadOnlyList<SceneObject>? Objects { get; set; }

    public Vector2 MinScale { get; set; } = Vector2.One;

    public Vector2 MaxScale { get; set; } = new(1.2f);

    /// <summary>Seconds of one way.</summary>
    public float IterationDuration { get; set; } = 1;

    /// <summary>Stands still in a pause. Off, it goes on in real time.</summary>
    public bool FollowsGameTime { get; set; } = true;

    /// <summary>Ways there and back, each counted.</summary>
    public int Loops { get; set; } = int.MaxValue;

    public void Construct(Tweens tweens) => _tweens = tweens;

    public void StartAnimation()
    {
        StopAnimation();
        if (Objects is not { Count: > 0 })
            return;

        var sequence = _tweens.Sequence().InRealTime(!FollowsGameTime).Link(this);
        foreach (var target in Objects)
        {
            target.LocalScale = MinScale;
            sequence.Insert(0, _tweens.Scale(target, MaxScale, IterationDuration).Loops(Loops, LoopType.BackAndForth).Ease(Ease.InOutSine));
        }

        _tween = sequence;
    }

    public void StopAnimation()
    {
        _tween.Kill();
        _tween = default;
    }

    protected override void WhenEnabled() => StartAnimation();

    protected override void WhenDisabled() => StopAnimation();

    protected override void WhenDestroyed()
    {
        StopAnimation();
        _tweens.KillBelow(Owner);
    }
}
