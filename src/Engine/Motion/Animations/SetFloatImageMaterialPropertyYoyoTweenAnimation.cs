using Engine.Widgets;

namespace Engine.Motion.Animations;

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
