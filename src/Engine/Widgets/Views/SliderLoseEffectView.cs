using Engine.Motion;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Widgets.Views;

/// <summary>Lets the second bar wait a little, then slide after the first.</summary>
public sealed class SliderLoseEffectView : BaseSliderLoseEffectView
{
    private Tweens _tweens = null!;

    /// <summary>Seconds of game time.</summary>
    public float EffectDelay { get; set; }

    /// <inheritdoc cref="EffectDelay"/>
    public float EffectDuration { get; set; }

    public void Construct(Tweens tweens) => _tweens = tweens;

    public override async Task PlayEffect(float target)
    {
        _tweens.Kill(EffectSlider);
        await Delay.Game(EffectDelay, Owner.WhileAlive);
        if (!Alive.Is(EffectSlider))
            return;

        // Another loss may have come while this one waited.
        _tweens.Kill(EffectSlider);
        _tweens.Value(EffectSlider, target, EffectDuration).Link(this);
    }

    protected override void WhenDestroyed() => _tweens.Kill(EffectSlider);
}
