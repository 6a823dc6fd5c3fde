namespace Engine.Motion.Animations;

/// <summary>Steps in the order in which they are played.</summary>
public sealed class TweenAnimationsSequenceData
{
    public List<TweenAnimationSequenceData> Sequence { get; init; } = [];
}
