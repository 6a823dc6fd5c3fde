using Engine.Widgets;

namespace Engine.Sound;

/// <summary>Gives the controls of every screen their clicks.</summary>
public sealed class WidgetSounds(SoundMixer mixer, SoundLibrary library) : IWidgetSounds
{
    private readonly AudioSource _source = new(mixer, mixer.Group("SoundVolume"));

    public void Play(WidgetSound sound, Control control)
    {
        if (library.Find(NameOf(sound, control)) is { } clip)
            _source.PlayOver(clip);
    }

    private static string NameOf(WidgetSound sound, Control control) => sound switch
    {
        WidgetSound.Hover => "HOVER_SFX",
        WidgetSound.Denied => "BUTTON_DENIED_SOUND",
        WidgetSound.Adjust => "SLIDER_ADJUST_SFX",
        _ => control is Button { Look: var look } && look == ButtonLook.Primary
            ? "UI_PRIMARY_BUTTON_CLICK_SFX"
            : "UI_SECONDARY_BUTTON_CLICK_SFX",
    };
}
