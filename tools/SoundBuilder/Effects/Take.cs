using Foundation.Randoms;
using SoundBuilder.Instruments;

namespace SoundBuilder.Effects;

/// <summary>Records one short sound.</summary>
internal static class Take
{
    /// <param name="peak">How loud its loudest moment is: what is heard all the time stays quiet.</param>
    /// <param name="room">Seconds of echo; 0 is dry.</param>
    public static Recording Of(string name, double seconds, float peak, double room, Action<Band, Track> play) => new(name, () =>
    {
        var track = new Track(seconds);
        play(new Band(track, new RandomSource(name.Sum(letter => letter))), track);
        if (room > 0)
            Hall.In(track, room, 0.3f);

        return track.Level(peak).Fade(0, Math.Min(seconds * 0.3, 0.4));
    });
}
