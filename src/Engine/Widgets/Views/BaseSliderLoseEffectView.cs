using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets.Views;

/// <summary>A second bar behind a first one, which shows for a moment what was lost.</summary>
public abstract class BaseSliderLoseEffectView : Component
{
    private bool _isFollowing;

    /// <summary>The bar whose changes are followed.</summary>
    public required Slider ReferenceSlider { get; set; }

    public required Slider EffectSlider { get; set; }

    /// <summary>Begins to follow. Nothing is followed before.</summary>
    public void EnableEffects()
    {
        if (_isFollowing)
            return;

        _isFollowing = true;
        ReferenceSlider.OnValueChanged += Follow;
    }

    public void ResetEffects()
    {
        EffectSlider.MaxValue = 1;
        EffectSlider.Value = 0;
    }

    public abstract Task PlayEffect(float target);

    protected override void WhenCreated() => ResetEffects();

    protected override void WhenDisabled()
    {
        ResetEffects();

        // Others listen to the same bar: only this view turns away.
        _isFollowing = false;
        ReferenceSlider.OnValueChanged -= Follow;
    }

    private void Follow(float value) => PlayEffect(value).Forget();
}
