namespace Engine.Motion.Animations;

/// <summary>Plays several animations together.</summary>
public sealed class TweenAnimationsAdapter : BaseTweenAnimation
{
    public IReadOnlyList<BaseTweenAnimation> Animations { get; init; } = [];

    public override Tween PlayTween()
    {
        var sequence = Tweens.Sequence().InRealTime(UnscaleTime).Link(this);
        foreach (var animation in Animations)
            sequence.Insert(0, animation.PlayTween());

        return Tween = sequence;
    }
}
