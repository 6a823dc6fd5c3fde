using System.Numerics;
using Engine.Motion;
using Engine.Widgets;
using Foundation.Services;
using Toolbox.Widgets;

namespace Toolbox.Motion;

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

/// <summary>Moves a widget from one marked place to another.</summary>
public sealed class ObjectUIRectMoveAnchorPosTweenAnimation : BaseTweenAnimation
{
    public required Widget Moved { get; init; }

    public float DefaultDuration { get; set; }

    public required Widget StartPositionPont { get; init; }

    public required Widget TargetPositionPont { get; init; }

    public override Tween PlayTween() => PlayTween(StartPositionPont.Offset, TargetPositionPont.Offset);

    public Tween PlayTween(Vector2 start, Vector2 target)
    {
        Stop();
        Moved.Offset = start;
        return Tween = BeginSequence().Insert(0, Tweens.MoveAnchored(Moved, target, DefaultDuration).Ease(Ease.Linear));
    }
}

/// <summary>A number that runs up to a new one. The display reads <see cref="CurrentValue"/> on every step of the tween.</summary>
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

/// <summary>Lets the light over a picture swell and fall: a glow that asks for a click.</summary>
public sealed class SetFloatImageMaterialPropertyYoyoTweenAnimation : BaseTweenAnimation
{
    /// <summary>A number of the picture's effect, <see cref="Glow.Strength"/> for instance.</summary>
    public string PropertyName { get; set; } = Glow.Strength;

    public required Image Image { get; init; }

    public int CountIteration { get; set; } = 1;

    public float Duration { get; set; } = 0.25f;

    public float DefaultValue { get; set; } = 1;

    public float DefaultTargetValue { get; set; } = 1;

    public void SetMaterialFloatPropertyValue(float value) => Image.Effect?.SetNumber(PropertyName, value);

    public override Tween PlayTween() => PlayTween(PropertyName, DefaultValue, DefaultTargetValue);

    public Tween PlayTween(string propertyName, float start, float target)
    {
        Stop();
        Image.Effect?.SetNumber(propertyName, start);
        return Tween = BeginSequence()
            .Insert(0, Tweens.Number(Image, propertyName, target, Duration).Ease(Ease.Linear))
            .Loops(2 * CountIteration, LoopType.BackAndForth);
    }
}

/// <summary>Lets a band of light run once over a picture.</summary>
public sealed partial class UIShineEffectAnimation : BaseAnimation
{
    [Service] private Tweens _tweens;
    private Tween _run;

    /// <summary>A picture whose effect is a <see cref="Shine"/>.</summary>
    public required Image Shiny { get; init; }

    public float Duration { get; set; } = 1;

    public override bool IsPlaying => _run.IsActive;

    public override void Play()
    {
        Stop();
        _run = _tweens.Number(Shiny, Shine.Way, 1, Duration).Ease(Ease.InOutSine).InRealTime().Link(this);
    }

    public override void Stop()
    {
        _run.Kill();
        Shiny.Effect?.SetNumber(Shine.Way, 0);
    }
}
