using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Turns an object to an angle, the short way round.</summary>
public sealed class ObjecTransformRotateEulerTweenAnimation : BaseTweenAnimation
{
    public required SceneObject Transform { get; init; }

    public float DefaultDuration { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float EndRotation { get; set; }

    public override Tween PlayTween() => PlayTween(EndRotation);

    public Tween PlayTween(float targetRotation)
    {
        Stop();
        return Tween = BeginSequence().Insert(0, Tweens.TurnLocal(Transform, targetRotation, DefaultDuration).Ease(Ease.Linear));
    }
}
