using System.Numerics;
using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Moves an object to a place beside its parent.</summary>
public sealed class ObjecTransformMovePosTweenAnimation : BaseTweenAnimation
{
    public required SceneObject Transform { get; init; }

    public float DefaultDuration { get; set; }

    public Vector3 EndPosition { get; set; }

    public override Tween PlayTween() => PlayTween(EndPosition);

    public Tween PlayTween(Vector3 targetPosition)
    {
        Stop();
        return Tween = BeginSequence().Insert(0, Tweens.MoveLocal(Transform, targetPosition, DefaultDuration).Ease(Ease.Linear));
    }
}
