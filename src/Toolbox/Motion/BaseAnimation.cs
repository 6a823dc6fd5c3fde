using Engine.Motion;
using Engine.Objects;
using Foundation.Services;

namespace Toolbox.Motion;

/// <summary>A small animation that others start without knowing what it does.</summary>
public abstract class BaseAnimation : Component
{
    public abstract bool IsPlaying { get; }

    public abstract void Play();

    public abstract void Stop();
}

/// <summary>An animation that consists of tweens.</summary>
public interface ITweenAnimation;

/// <summary>One movement of a view, set up where the view is composed and started by its code. It ends with its object.</summary>
public abstract partial class BaseTweenAnimation : BaseAnimation, ITweenAnimation
{
    /// <summary>Goes on in a pause and ignores the speed of the game.</summary>
    public bool UnscaleTime { get; set; } = true;

    public Ease Ease { get; set; } = Ease.InOutSine;

    public BaseAnimationCallback? BaseAnimationCallback { get; set; }

    /// <summary>Seconds after the start at which the callback is called.</summary>
    public float CallbackTime { get; set; }

    /// <summary>The last one it started.</summary>
    public Tween Tween { get; protected set; }

    public override bool IsPlaying => Tween.IsActive;

    [Service] protected Tweens Tweens { get; private set; }

    public override void Play() => PlayTween();

    public abstract Tween PlayTween();

    public override void Stop()
    {
        if (!IsPlaying)
            return;

        Tween.Kill();
        Tween = default;
    }

    /// <summary>Jumps to its end.</summary>
    public void Complete()
    {
        if (IsPlaying)
            Tween.Complete();
    }

    protected virtual Tween ApplyAnimationSettings(Tween tween)
    {
        tween.Ease(Ease).InRealTime(UnscaleTime).Link(this);
        return tween;
    }

    /// <summary>A sequence with the settings of this animation. Its steps keep an even pace: the whole has the ease.</summary>
    protected Tween BeginSequence()
    {
        var sequence = ApplyAnimationSettings(Tweens.Sequence());
        return AddCallback(sequence);
    }

    protected Tween AddCallback(Tween sequence) =>
        BaseAnimationCallback is { } callback ? sequence.InsertCall(CallbackTime, callback.Invoke) : sequence;

    /// <summary>Lets go of a tween that now belongs to a sequence, which starts this animation more than once.</summary>
    internal void LetGo() => Tween = default;
}
