using Foundation.Randoms;

namespace SoundBuilder.Instruments;

/// <summary>The players. Each note gets small differences by lot, as people play it.</summary>
internal sealed class Band(Track track, IRandomSource chance)
{
    /// <summary>A piano with felt on its strings.</summary>
    public void Piano(double at, int note, float volume, float pan = 0)
    {
        var hertz = Pitch.Hertz(note);
        at += chance.Float(0, 0.012f);
        for (var partial = 1; partial <= 7; partial++)
        {
            var stretched = hertz * partial * Math.Sqrt(1 + 0.0004 * partial * partial);
            var level = volume * 0.5f / MathF.Pow(partial, 1.9f);
            var decay = 1.9 * Math.Pow(0.5, (note - 60) / 14.0) / Math.Pow(partial, 0.8);
            Tone.Play(track, at, stretched, level, 0.006, 0, decay, pan);
            Tone.Play(track, at, stretched * 1.0006, level * 0.6f, 0.01, 0, decay * 1.3, -pan);
        }

        Noise(at, 0.03, volume * 0.04f, 900, 300, pan);
    }

    /// <summary>Soft strings that take a breath to come and to go.</summary>
    public void Pad(double at, double seconds, int note, float volume, double attack = 1.8, double release = 1.1)
    {
        var hertz = Pitch.Hertz(note);
        for (var voice = 0; voice < 4; voice++)
        {
            var pan = voice / 1.5f - 1;
            var detuned = hertz * (1 + chance.Float(-0.0022f, 0.0022f));
            for (var partial = 1; partial <= 5; partial++)
            {
                Tone.Play(
                    track, at, detuned * partial, volume * 0.16f / MathF.Pow(partial, 1.7f), attack,
                    Math.Max(seconds - attack, 0), release / Math.Sqrt(partial), pan * 0.8f, chance.Double() * Math.Tau);
            }
        }
    }

    public void Bass(double at, double seconds, int note, float volume)
    {
        var hertz = Pitch.Hertz(note);
        Tone.Play(track, at, hertz, volume * 0.5f, 0.08, seconds * 0.6, 0.5);
        Tone.Play(track, at, hertz * 2, volume * 0.14f, 0.05, seconds * 0.3, 0.35);
        Tone.Play(track, at, hertz * 3, volume * 0.05f, 0.04, 0, 0.3);
    }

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
