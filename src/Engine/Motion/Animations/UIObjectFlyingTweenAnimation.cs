using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Hovers up and down, in pauses too.</summary>
public sealed class UIObjectFlyingTweenAnimation : RestlessDecoration
{
    public float TweenRange { get; set; } = 1;

    public float Duration { get; set; } = 1;

    protected override Tween Move(SceneObject moved)
    {
        return Tweens.Sequence().Append(Step(TweenRange)).Append(Step(-2 * TweenRange)).Append(Step(TweenRange)).InRealTime();

        Tween Step(float way) => Tweens.MoveY(moved, way, Duration).Relative().Ease(Ease.Linear);
    }
}
