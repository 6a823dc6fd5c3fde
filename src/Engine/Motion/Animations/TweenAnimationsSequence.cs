namespace Engine.Motion.Animations;

/// <summary>Plays other animations one after the other, at set times, or with rests between them.</summary>
public sealed class TweenAnimationsSequence : BaseTweenAnimation
{
    public TweenAnimationsSequenceData Sequence { get; init; } = new();

    public bool HasLoops { get; set; }

    /// <summary>−1 never ends.</summary>
    public int Loops { get; set; }

    public LoopType LoopType { get; set; }

    public override Tween PlayTween()
    {
        Stop();
        var sequence = Tweens.Sequence().InRealTime(UnscaleTime).Link(this);
        foreach (var step in Sequence.Sequence)
        {
            if (step.SequenceType == TweenAnimationsSequenceType.Yield)
                sequence.AppendPause(step.Delay);
            else if (step.Animation is { } animation)
                Add(sequence, step, animation);
        }

        AddCallback(sequence);
        return Tween = HasLoops ? sequence.Loops(Loops, LoopType) : sequence;
    }

    private static void Add(Tween sequence, TweenAnimationSequenceData step, BaseTweenAnimation animation)
    {
        // An animation stops its last tween before it starts the next. Here that would stop the sequence itself.
        if (animation.Tween.Root == sequence.Root)
            animation.LetGo();

        var tween = animation.PlayTween();
        if (tween.IsComplete)
            return;

        if (step.SequenceType == TweenAnimationsSequenceType.Insert)
            sequence.Insert(step.Delay, tween);
        else
            sequence.Append(tween);
    }
}
