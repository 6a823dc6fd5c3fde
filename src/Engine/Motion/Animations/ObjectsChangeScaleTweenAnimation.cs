using System.Numerics;
using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Lets objects grow or shrink together.</summary>
public sealed class ObjectsChangeScaleTweenAnimation : BaseTweenAnimation
{
    public IReadOnlyList<SceneObject> Objects { get; init; } = [];

    public Vector2 DefaultTargetScale { get; set; } = Vector2.One;

    public float DefaultDuration { get; set; }

    public override Tween PlayTween() => PlayTween(DefaultTargetScale, DefaultDuration);

    public Tween PlayTween(Vector2 targetScale, float duration)
    {
        Stop();
        if (Objects.Count == 0)
            return Tween;

        var sequence = BeginSequence();
        foreach (var scaled in Objects)
            sequence.Insert(0, Tweens.Scale(scaled, targetScale, duration).Ease(Ease.Linear));

        return Tween = sequence;
    }
}
