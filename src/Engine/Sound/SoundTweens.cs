using Engine.Motion;

namespace Engine.Sound;

/// <summary>Fades of sounds and groups. They run in real time: a pause must not leave the music half faded.</summary>
public static class SoundTweens
{
    extension(Tweens tweens)
    {
        public Tween Fade(AudioSource source, float volume, double seconds) =>
            tweens.To(source, static s => s.Volume, static (s, value) => s.Volume = value, volume, seconds).Ease(Ease.Linear).InRealTime();

        /// <param name="decibels">0 is as recorded, −80 silence.</param>
        public Tween Fade(SoundGroup group, float decibels, double seconds) =>
            tweens.To(group, static g => g.Decibels, static (g, value) => g.Decibels = value, decibels, seconds)
                .Ease(Ease.Linear)
                .InRealTime();
    }
}
