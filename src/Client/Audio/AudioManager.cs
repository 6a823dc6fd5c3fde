using System.Globalization;
using Engine.Sound;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;

namespace Client.Audio;

/// <summary>Plays the sounds that no control makes by itself, and keeps the player's volume.</summary>
public interface IAudioManager
{
    void PlaySound(SoundId sound);

    /// <summary>For a sound that may have to stop before its end.</summary>
    /// <returns>Null when there is no such sound.</returns>
    AudioSource? GetAndPlaySound(SoundId sound);

    /// <returns>From 0, which is silence, to 1.</returns>
    float GetSoundValue();

    void SetSoundValue(float level);

    /// <inheritdoc cref="GetSoundValue"/>
    float GetMusicValue();

    void SetMusicValue(float level);
}

/// <inheritdoc cref="IAudioManager"/>
public sealed partial class AudioManager : IAudioManager, IInitializable
{
    private readonly Dictionary<SoundId, long> _lastFrames = [];
    [Service] private IPreferences _preferences;
    [Service] private SoundMixer _mixer;
    [Service] private SoundLibrary _library;
    [Service] private Clock _clock;

    public void Initialize()
    {
        Apply(GetSoundValue(), "SoundVolume");
        Apply(GetMusicValue(), "MusicVolume");
    }

    public void PlaySound(SoundId sound)
    {
        // A sound that starts several times in a frame plays once: many countries may change together.
        if (_lastFrames.TryGetValue(sound, out var last) && last == _clock.Frame)
            return;

        _lastFrames[sound] = _clock.Frame;
        GetAndPlaySound(sound);
    }

    public AudioSource? GetAndPlaySound(SoundId sound)
    {
        if (sound == SoundId.None || _library.Find(sound) is not { } clip)
            return null;

        var isBattle = sound is SoundId.EXPLOSIONS_SFX or SoundId.BATTLE_SCENE_SFX;
        var source = new AudioSource(_mixer, _mixer.Group(isBattle ? "GameplaySound" : "SoundVolume"))
        {
            Clip = clip,
            Loop = sound == SoundId.BATTLE_SCENE_SFX,
        };
        source.Play();
        return source;
    }

    public float GetSoundValue() => Read(PreferenceKeys.Sound, 0.7f);

    public void SetSoundValue(float level)
    {
        Write(PreferenceKeys.Sound, level);
        Apply(level, "SoundVolume");
    }

    public float GetMusicValue() => Read(PreferenceKeys.Music, 0.8f);

    public void SetMusicValue(float level)
    {
        Write(PreferenceKeys.Music, level);
        Apply(level, "MusicVolume");
    }

    private float Read(string key, float usual)
    {
        if (float.TryParse(_preferences.GetString(key), CultureInfo.InvariantCulture, out var level) && level is >= 0 and <= 1)
            return level;

        Write(key, usual);
        return usual;
    }

    private void Write(string key, float level) => _preferences.SetString(key, level.ToString(CultureInfo.InvariantCulture));

    // Loudness is heard logarithmically, so the middle of the slider sounds about half as loud.
    private void Apply(float level, string group) =>
        _mixer.Group(group).Decibels = level > 0 ? 40 * MathF.Log10(MathF.Min(level, 1)) : SoundGroup.Silence;
}
