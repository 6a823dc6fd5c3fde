using System.Globalization;
using Engine.Sound;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration.Keys;

namespace Client.Screens.Settings;

/// <summary>How loud the player wants his sounds and music. It is kept for the next time.</summary>
public sealed class Volumes : IInitializable
{
    public Volume Sounds { get; private set; } = null!;

    public Volume Music { get; private set; } = null!;

    public void Construct(IPreferences preferences, SoundMixer mixer)
    {
        Sounds = new Volume(preferences, PreferenceKeys.Sound, 0.7f, mixer.Group("SoundVolume"));
        Music = new Volume(preferences, PreferenceKeys.Music, 0.8f, mixer.Group("MusicVolume"));
    }

    public void Initialize()
    {
        Sounds.Apply();
        Music.Apply();
    }
}

/// <inheritdoc cref="Volumes"/>
public sealed class Volume(IPreferences preferences, string key, float usual, SoundGroup group)
{
    /// <summary>From 0, which is silence, to 1.</summary>
    public float Level
    {
        get => float.TryParse(preferences.GetString(key), CultureInfo.InvariantCulture, out var level) && level is >= 0 and <= 1 ? level : usual;
        set
        {
            preferences.SetString(key, value.ToString(CultureInfo.InvariantCulture));
            Apply();
        }
    }

    // To the ear, half of the way is half as loud.
    internal void Apply() => group.Decibels = Level > 0 ? 40 * MathF.Log10(Level) : SoundGroup.Silence;
}
