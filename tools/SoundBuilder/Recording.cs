using SoundBuilder.Music;

namespace SoundBuilder;

/// <summary>One file to be made.</summary>
/// <param name="Loudness">In LUFS: of the whole piece for music, of its loudest moment for a sound.</param>
internal sealed record Recording(string Name, double Loudness, Func<Track> Play)
{
    /// <summary>The highest peak, in decibels below the point where the wave is clipped. Compression to Ogg adds a little.</summary>
    private const double Headroom = -1.3;

    public bool IsMusic => Score is not null;

    public Score? Score { get; init; }

    /// <summary>Whether it is played round and round.</summary>
    public bool IsEndless { get; init; }

    /// <summary>From 0 to 1; more makes bigger files.</summary>
    public float Quality { get; init; } = 0.4f;

    /// <summary>Renders it at its loudness. The dynamics aren't compressed, so quiet bars stay quiet.</summary>
    public Track Master()
    {
        var track = Play();
        var gain = Hearing.Gain(Loudness - LoudnessOf(track));
        return track.Amplify(Math.Min(gain, Hearing.Gain(Headroom) / track.Peak()));
    }

    public double LoudnessOf(Track track) => IsMusic ? Hearing.Loudness(track) : Hearing.LoudestMoment(track);
}
