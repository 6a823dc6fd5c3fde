using System.Numerics;
using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Lets objects beat: bigger and back, as often as asked for.</summary>
public sealed class ObjectsPulsTweenAnimation : BaseTweenAnimation
{
    public IReadOnlyList<SceneObject> Objects { get; init; } = [];

    public int CountIteration { get; set; } = 1;

    /// <summary>Seconds on the way up, and as many back.</summary>
    public float Duration { get; set; } = 0.25f;

    public Vector2 TargetScale { get; set; } = new(1.2f);

    public Vector2 DefaultScale { get; set; } = Vector2.One;

    public override Tween PlayTween()
    {
        Stop();
        if (Objects.Count == 0)
            return Tween;

        var sequence = BeginSequence().Loops(2 * CountIteration, LoopType.BackAndForth);
        foreach (var beating in Objects)
        {
            beating.LocalScale = DefaultScale;
            sequence.Insert(0, Tweens.Scale(beating, TargetScale, Duration).Ease(Ease.Linear));
        }

        return Tween = sequence;
    }
}
