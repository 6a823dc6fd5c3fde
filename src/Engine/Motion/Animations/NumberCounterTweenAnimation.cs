namespace Engine.Motion.Animations;

/// <summary>A number that runs up to a new one. Who shows it reads <see cref="CurrentValue"/> on every step of the tween.</summary>
public sealed class NumberCounterTweenAnimation : BaseTweenAnimation
{
    private float _targetValue;

    public float Duration { get; set; }

    public float CurrentValue { get; private set; }

    public void Init(float value) => CurrentValue = value;

    public void SetTargetValue(float value) => _targetValue = value;

    public override Tween PlayTween() => PlayTween(CurrentValue, _targetValue, Duration);

    public Tween PlayTween(float start, float target, float duration)
    {
        Stop();
        CurrentValue = start;
        _targetValue = target;
        return Tween = ApplyAnimationSettings(
            Tweens.To(this, static c => c.CurrentValue, static (c, value) => c.CurrentValue = value, target, duration));
    }
}
