using Engine.Motion;

namespace Toolbox.Motion;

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

/// <summary>Steps in the order in which they are played.</summary>
public sealed class TweenAnimationsSequenceData
{
    public List<TweenAnimationSequenceData> Sequence { get; init; } = [];
}

/// <summary>A step of a sequence.</summary>
/// <param name="Delay">Seconds.</param>
public sealed record TweenAnimationSequenceData(
    BaseTweenAnimation? Animation = null, TweenAnimationsSequenceType SequenceType = TweenAnimationsSequenceType.Append, float Delay = 0);

/// <summary>How a step takes its place in a sequence.</summary>
public enum TweenAnimationsSequenceType
{
    /// <summary>After all steps before it.</summary>
    Append = 0,

    /// <summary>At its own time from the start of the sequence.</summary>
    Insert = 1,

    /// <summary>No animation, only its time.</summary>
    Yield = 2,
}
