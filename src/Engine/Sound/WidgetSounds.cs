using Engine.Widgets;

namespace Engine.Sound;

/// <summary>Plays the clicks of controls, and the sounds of opening and closing screens.</summary>
public sealed class WidgetSounds(SoundMixer mixer, SoundLibrary library) : IWidgetSounds
{
    private readonly AudioSource _source = new(mixer, mixer.Group("SoundVolume"));

    // Limits how often sliders and lists tick: faster, it would rattle.
    private readonly AudioSource _ticks = new(mixer, mixer.Group("SoundVolume"));

    public void Play(WidgetSound sound, Control? control)
    {
        var id = Choose(sound, control);
        var isTick = sound is WidgetSound.Hover or WidgetSound.Adjust;
        if (id == SoundId.None || (isTick && _ticks.IsPlaying) || library.Find(id) is not { } clip)
            return;

        if (!isTick)
        {
            _source.PlayOver(clip);
            return;
        }

        _ticks.Clip = clip;
        _ticks.Play();
    }

    private static SoundId Choose(WidgetSound sound, Control? control) => sound switch
    {
        WidgetSound.Hover => SoundId.HOVER_SFX,
        WidgetSound.Denied => SoundId.BUTTON_DENIED_SOUND,
        WidgetSound.Adjust => SoundId.SLIDER_ADJUST_SFX,
        WidgetSound.Open => SoundId.OPEN_SCREEN_SFX,
        WidgetSound.Close => SoundId.CLOSE_SCREEN_SFX,
        _ => control?.ClickSound
            ?? (control is Button { Look: var look } && look == ButtonLook.Primary
                ? SoundId.UI_PRIMARY_BUTTON_CLICK_SFX
                : SoundId.UI_SECONDARY_BUTTON_CLICK_SFX),
    };
}
