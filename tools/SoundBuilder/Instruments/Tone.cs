namespace SoundBuilder.Instruments;

/// <summary>One pure tone that swells and dies away; everything that sings is a sum of these.</summary>
internal static class Tone
{
    /// <param name="attack">Seconds until it is at its loudest.</param>
    /// <param name="hold">Seconds that it stays there.</param>
    /// <param name="decay">Seconds until it has lost two thirds.</param>
    public static void Play(
        Track track, double at, double hertz, float volume, double attack, double hold, double decay, float pan = 0, double phase = 0)
    {
        if (hertz > 16000)
            return;

        var start = (int)(at * Track.Rate);
        var rise = Math.Max((int)(attack * Track.Rate), 1);
        var fall = rise + (int)(hold * Track.Rate);
        var length = fall + (int)(decay * 7 * Track.Rate);
        var fading = Math.Exp(-1 / (decay * Track.Rate));

        // Turning a pointer is far cheaper than a sine for each wave.
        var (turnSine, turnCosine) = Math.SinCos(Math.Tau * hertz / Track.Rate);
        var (sine, cosine) = Math.SinCos(phase);
        double level = 1;
        for (var i = 0; i < length; i++)
        {
            if (i < rise)
                level = 0.5 - 0.5 * Math.Cos(Math.PI * i / rise);
            else if (i > fall)
                level *= fading;

            track.Add(start + i, (float)(sine * level) * volume, pan);
            (sine, cosine) = (sine * turnCosine + cosine * turnSine, cosine * turnCosine - sine * turnSine);
        }
    }
}
