using Engine.Objects.Creation;
using Foundation.Time;

namespace Engine.Motion.Animations;

/// <summary>Ends with a named animation.</summary>
public sealed class AnimationDiableController : BaseDieable
{
    private int _ending;

    public required Animator Animator { get; init; }

    public string DieAnimationTriggerKey { get; init; } = "Die";

    /// <summary>The animation has come to its end.</summary>
    public void Died() => TellDied();

    protected override void PlayEnding() => End(++_ending).Forget();

    private async Task End(int ending)
    {
        await Animator.Play(DieAnimationTriggerKey).Finished;
        if (ending == _ending)
            Died();
    }
}
