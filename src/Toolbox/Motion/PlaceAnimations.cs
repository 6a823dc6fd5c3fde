using System.Numerics;
using Engine.Motion;
using Engine.Objects;

namespace Toolbox.Motion;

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
