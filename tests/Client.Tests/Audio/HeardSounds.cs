using Engine.Widgets;

namespace Client.Tests.Audio;

/// <summary>Remembers what the player has heard from the controls and screens.</summary>
internal sealed class HeardSounds : IWidgetSounds
{
    public List<WidgetSound> Heard { get; } = [];

    public void Play(WidgetSound sound, Control? control)
    {
        // The mouse passes other controls on its way.
        if (sound != WidgetSound.Hover)
            Heard.Add(sound);
    }
}
