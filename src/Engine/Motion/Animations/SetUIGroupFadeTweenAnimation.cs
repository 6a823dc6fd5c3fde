using Engine.Widgets;

namespace Engine.Motion.Animations;

/// <summary>Fades a group of widgets, which can't be used on the way.</summary>
public sealed class SetUIGroupFadeTweenAnimation : BaseTweenAnimation
{
    public required Widget Group { get; init; }

    public float DefaultTargetValue { get; set; } = 1;

    public float DefaultDuration { get; set; } = 0.2f;

    public override Tween PlayTween() => PlayTween(DefaultTargetValue, DefaultDuration);

    public Tween PlayTween(float targetAlpha, float duration)
    {
        Stop();
        var fade = Tweens.Fade(Group, targetAlpha, duration).Ease(Ease.Linear)
            .OnStart(() => Group.Interactable = false)
            .OnComplete(Release)
            // A fade that is stopped halfway must not leave a panel that hears no click.
            .OnKill(Release);
        return Tween = BeginSequence().Insert(0, fade);
    }

    private void Release() => Group.Interactable = true;
}
