using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Nudges sideways and back, then waits: an arrow that points at something.</summary>
public sealed class UIObjectXMovingTweenAnimation : RestlessDecoration
{
    public float TweenRange { get; set; } = 1;

    public float PauseDuration { get; set; }

    public float Duration { get; set; } = 1;

    public Ease Ease { get; set; } = Ease.OutQuad;

    protected override Tween Move(SceneObject moved)
    {
        return Tweens.Sequence().Append(Step(TweenRange)).Append(Step(-TweenRange)).AppendPause(PauseDuration);

        Tween Step(float way) => Tweens.MoveX(moved, way, Duration).Relative().Ease(Ease);
    }
}
