using Foundation.Randoms;

namespace SoundBuilder.Effects;

/// <summary>Makes the sounds for which there is no player: knocks, coins, wind and guns.</summary>
internal sealed class Band(Track track, IRandomSource chance)
{
    /// <summary>A small glass bell.</summary>
    public void Bell(double at, double note, float volume, float pan = 0, double length = 1)
    {
        var hertz = Pitch.Hertz(note);
        ReadOnlySpan<(double Ratio, float Level, double Decay)> partials =
            [(1, 0.5f, 0.7), (2.005, 0.2f, 0.45), (2.76, 0.12f, 0.28), (5.4, 0.05f, 0.12), (8.9, 0.02f, 0.05)];
        foreach (var (ratio, level, decay) in partials)
            Tone.Play(track, at, hertz * ratio, volume * level, 0.002, 0, decay * length, pan);
    }

    /// <summary>A plucked string, short and dry.</summary>
    public void Pluck(double at, int note, float volume, float pan = 0)
    {
        var hertz = Pitch.Hertz(note);
        for (var partial = 1; partial <= 6; partial++)
            Tone.Play(track, at, hertz * partial, volume * 0.4f / partial / partial, 0.003, 0, 0.45 / partial, pan);
    }

    /// <summary>A deep drum whose skin slackens after the stroke.</summary>
    public void Drum(double at, float volume, double hertz = 62, double decay = 0.28, float pan = 0)
    {
        var start = (int)(at * Track.Rate);
        var phase = 0.0;
        for (var i = 0; i < decay * 6 * Track.Rate; i++)
        {
            var time = i / (double)Track.Rate;
            phase += Math.Tau * hertz * (1 + 1.6 * Math.Exp(-time * 38)) / Track.Rate;
            var level = Math.Exp(-time / decay) * Math.Min(time / 0.002, 1);
            track.Add(start + i, (float)(Math.Sin(phase) * level) * volume * 0.8f, pan);
        }

        Noise(at, 0.05, volume * 0.22f, 1400, 200, pan);
    }

    /// <summary>A stroke of a brush or a shaker, or the wind.</summary>
    /// <param name="from">Where the sound sits in Hertz when it begins; it glides to <paramref name="to"/>.</param>
    public void Noise(double at, double seconds, float volume, double from, double to, float pan = 0, double attack = 0.002)
    {
        var start = (int)(at * Track.Rate);
        var length = (int)(seconds * Track.Rate);
        var filter = new Filter();
        for (var i = 0; i < length; i++)
        {
            var share = i / (double)length;
            filter.Pass(chance.Float(-1, 1), from * Math.Pow(to / from, share), 0.7f);
            var level = Math.Min(i / (attack * Track.Rate), 1) * Math.Pow(1 - share, 2);
            track.Add(start + i, filter.Band * volume * (float)level, pan);
        }
    }
}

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

/// <summary>Lets the low, the high or a band of frequencies through; its corner may move with every wave.</summary>
internal struct Filter
{
    private float _low;
    private float _band;

    public float Low { get; private set; }

    public float Band { get; private set; }

    public float High { get; private set; }

    /// <param name="sharpness">1 is flat, smaller rings at the corner.</param>
    public void Pass(float wave, double frequency, float sharpness = 1)
    {
        var step = 2 * MathF.Sin(MathF.PI * (float)Math.Min(frequency, Track.Rate / 7.0) / Track.Rate);
        _low += step * _band;
        High = wave - _low - sharpness * _band;
        _band += step * High;
        Low = _low;
        Band = _band;
    }
}
