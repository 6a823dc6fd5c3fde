using Foundation.Randoms;

namespace SoundBuilder.Effects;

/// <summary>Records one short sound.</summary>
internal static class Take
{
    /// <param name="loudness">Of its loudest moment, one of <see cref="Loudness"/>.</param>
    /// <param name="room">Seconds of echo; 0 is dry.</param>
    public static Recording Of(string name, double seconds, double loudness, double room, Action<Band, Track> play) =>
        new(name, loudness, () =>
        {
            var track = new Track(seconds);
            play(new Band(track, new RandomSource(name.Sum(letter => letter))), track);
            if (room > 0)
                track = Hall.In(track, room, 0.3f);

            return track.Fade(0, Math.Min(seconds * 0.3, 0.4));
        });

    /// <summary>A sound that is repeated without a gap. The echo at its end is mixed into its beginning.</summary>
    public static Recording Endless(string name, double seconds, double loudness, double room, Action<Band> play) =>
        new(name, loudness, () =>
        {
            var track = new Track(seconds + room * 2);
            play(new Band(track, new RandomSource(name.Sum(letter => letter))));
            return Hall.In(track, room, 0.3f).Loop(0, seconds);
        })
        {
            IsEndless = true,
        };
}

/// <summary>The one scale on which all sounds lie, in LUFS. Music lies at −18.</summary>
internal static class Loudness
{
    /// <summary>What the pointer brushes on its way.</summary>
    public const double Whisper = -38;

    /// <summary>What is pressed, pulled and opened all the time.</summary>
    public const double Touch = -29;

    /// <summary>What the player has to notice now.</summary>
    public const double Answer = -23;

    /// <summary>Loudness of what the player has waited for.</summary>
    public const double News = -19;

    /// <summary>Loudness of rare and great moments.</summary>
    public const double Event = -16;
}
