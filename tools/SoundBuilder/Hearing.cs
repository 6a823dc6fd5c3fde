namespace SoundBuilder;

/// <summary>Listens as people do: the ear takes less notice of low notes, and none of silence between the sounds.</summary>
internal static class Hearing
{
    public const int MomentsPerSecond = 10;

    private const double Silence = -70;
    private const int StepsPerMoment = 4;

    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);

    public static double Decibels(double gain) => gain > 0 ? 20 * Math.Log10(gain) : -200;

    /// <summary>How loud it is as a whole, in LUFS (ITU-R BS.1770).</summary>
    public static double Loudness(Track track) => Loudness(Moments(track));

    /// <param name="moments">A part of what <see cref="Moments"/> gives.</param>
    public static double Loudness(IEnumerable<double> moments)
    {
        double[] heard = [.. moments.Where(power => Lufs(power) > Silence)];
        if (heard.Length == 0)
            return Silence;

        var gate = Lufs(heard.Average()) - 10;
        return Lufs(heard.Where(power => Lufs(power) > gate).Average());
    }

    /// <summary>How loud its loudest moment of 0.4 seconds is, in LUFS: what counts for a short sound.</summary>
    public static double LoudestMoment(Track track) => Lufs(Moments(track).Max());

    /// <summary>The share of its energy that lies between two frequencies.</summary>
    public static double Share(Track track, double from, double to)
    {
        var (whole, part) = (0.0, 0.0);
        foreach (var channel in (float[][])[track.Left, track.Right])
        {
            Resonance[] filters = [.. Resonance.Above(from), .. Resonance.Below(to)];
            foreach (var wave in channel)
            {
                double heard = wave;
                for (var i = 0; i < filters.Length; i++)
                    heard = filters[i].Pass(heard);

                whole += wave * wave;
                part += heard * heard;
            }
        }

        return whole > 0 ? part / whole : 0;
    }

    /// <summary>The jump of the wave from its end to its beginning, as a multiple of the largest jump within a second around it.</summary>
    public static double Seam(Track track)
    {
        var around = Math.Min(Track.Rate / 2, track.Length / 2);
        var ordinary = 0f;
        for (var i = 1; i < around; i++)
            ordinary = Math.Max(ordinary, Math.Max(Step(i, i - 1), Step(track.Length - i, track.Length - i - 1)));

        return Step(0, track.Length - 1) / ordinary;

        float Step(int to, int from) =>
            Math.Max(Math.Abs(track.Left[to] - track.Left[from]), Math.Abs(track.Right[to] - track.Right[from]));
    }

    /// <summary>
    /// How much quieter the sound is within a tenth of a second around the seam than within a second around it, in decibels.
    /// </summary>
    public static double Hole(Track track)
    {
        return Decibels(Around(0.5)) - Decibels(Around(0.05));

        double Around(double seconds)
        {
            var (reach, power) = ((int)(seconds * Track.Rate), 0.0);
            for (var i = -reach; i < reach; i++)
            {
                var at = (i + track.Length) % track.Length;
                power += track.Left[at] * track.Left[at] + track.Right[at] * track.Right[at];
            }

            return Math.Sqrt(power / reach);
        }
    }

    /// <summary>The power of the 0.4 seconds that begin at each tenth of a second.</summary>
    public static double[] Moments(Track track)
    {
        const int length = Track.Rate / MomentsPerSecond;
        var steps = new double[Math.Max((track.Length + length - 1) / length, StepsPerMoment)];
        foreach (var channel in (float[][])[track.Left, track.Right])
        {
            var (head, low) = (Resonance.Head, Resonance.Chest);
            for (var i = 0; i < channel.Length; i++)
            {
                var heard = low.Pass(head.Pass(channel[i]));
                steps[i / length] += heard * heard / length;
            }
        }

        var moments = new double[steps.Length - StepsPerMoment + 1];
        for (var i = 0; i < moments.Length; i++)
            moments[i] = steps.AsSpan(i, StepsPerMoment).ToArray().Average();

        return moments;
    }

    private static double Lufs(double power) => power > 0 ? 10 * Math.Log10(power) - 0.691 : -200;
}

/// <summary>A filter of second order.</summary>
internal struct Resonance(double b0, double b1, double b2, double a1, double a2)
{
    private double _first;
    private double _second;

    /// <summary>The first filter of BS.1770: the head makes high notes louder for the ear.</summary>
    public static Resonance Head
    {
        get
        {
            var k = Math.Tan(Math.PI * 1681.974450955533 / Track.Rate);
            const double q = 0.7071752369554196;
            var high = Math.Pow(10, 3.999843853973347 / 20);
            var band = Math.Pow(high, 0.4996667741545416);
            var a0 = 1 + k / q + k * k;
            return new Resonance(
                (high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0, 2 * (k * k - 1) / a0,
                (1 - k / q + k * k) / a0);
        }
    }

    /// <summary>Very low notes are felt more than heard.</summary>
    public static Resonance Chest
    {
        get
        {
            var k = Math.Tan(Math.PI * 38.13547087602444 / Track.Rate);
            var a0 = 1 + k / 0.5003270373238773 + k * k;
            return new Resonance(1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / 0.5003270373238773 + k * k) / a0);
        }
    }

    // Four in a row make a steep edge without a bump.
    private static ReadOnlySpan<double> Steep => [0.50979558, 0.60134489, 0.89997622, 2.5629154];

    public static Resonance[] Above(double frequency) => Edge(frequency, isHigh: true);

    public static Resonance[] Below(double frequency) => Edge(frequency, isHigh: false);

    public double Pass(double wave)
    {
        var heard = b0 * wave + _first;
        _first = b1 * wave - a1 * heard + _second;
        _second = b2 * wave - a2 * heard;
        return heard;
    }

    private static Resonance[] Edge(double frequency, bool isHigh)
    {
        if (frequency <= 0 || frequency >= Track.Rate / 2.0)
            return [];

        var k = Math.Tan(Math.PI * frequency / Track.Rate);
        var filters = new Resonance[Steep.Length];
        for (var i = 0; i < filters.Length; i++)
        {
            var a0 = 1 + k / Steep[i] + k * k;
            var b = isHigh ? 1 / a0 : k * k / a0;
            filters[i] = new Resonance(b, isHigh ? -2 * b : 2 * b, b, 2 * (k * k - 1) / a0, (1 - k / Steep[i] + k * k) / a0);
        }

        return filters;
    }
}
