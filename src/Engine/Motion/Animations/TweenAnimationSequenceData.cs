namespace Engine.Motion.Animations;

/// <summary>A step of a sequence.</summary>
/// <param name="Delay">Seconds.</param>
public sealed record TweenAnimationSequenceData(
    BaseTweenAnimation? Animation = null, TweenAnimationsSequenceType SequenceType = TweenAnimationsSequenceType.Append, float Delay = 0);
