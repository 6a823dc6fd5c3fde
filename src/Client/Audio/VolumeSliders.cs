using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Audio;

/// <summary>Binds a slider from 0 to 1 to how loud something is.</summary>
public abstract partial class BaseAudioManagerView : Component
{
    public required Slider Slider { get; init; }

    [Service] protected IAudioManager Audio { get; private set; }

    protected abstract float Level { get; set; }

    protected override void WhenCreated() => Slider.OnValueChanged += Keep;

    protected override void WhenEnabled() => Slider.Value = Level;

    protected override void WhenDestroyed() => Slider.OnValueChanged -= Keep;

    private void Keep(float level) => Level = level;
}

/// <summary>How loud all sounds are.</summary>
public sealed class SliderSoundsSettingsView : BaseAudioManagerView
{
    protected override float Level { get => Audio.GetSoundValue(); set => Audio.SetSoundValue(value); }
}

/// <summary>How loud the music is.</summary>
public sealed class SliderMusicSettingsView : BaseAudioManagerView
{
    protected override float Level { get => Audio.GetMusicValue(); set => Audio.SetMusicValue(value); }
}
