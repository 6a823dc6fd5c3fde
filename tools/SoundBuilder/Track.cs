namespace SoundBuilder;

/// <summary>Two channels of sound to play into.</summary>
internal sealed class Track(double seconds)
{
    public const int Rate = 44100;

    public float[] Left { get; } = new float[(int)Math.Round(seconds * Rate)];

    public float[] Right { get; } = new float[(int)Math.Round(seconds * Rate)];

    public int Length => Left.Length;

    public double Seconds => Length / (double)Rate;

    /// <param name="pan">−1 is left, 1 right.</param>
    public void Add(int at, float wave, float pan = 0)
    {
        if ((uint)at >= (uint)Length)
            return;

        Left[at] += wave * MathF.Min(1 - pan, 1);
        Right[at] += wave * MathF.Min(1 + pan, 1);
    }

    public Track Mix(Track other, double at = 0, float volume = 1)
    {
        var start = (int)(at * Rate);
        for (var i = Math.Max(-start, 0); i < other.Length && start + i < Length; i++)
        {
            Left[start + i] += other.Left[i] * volume;
            Right[start + i] += other.Right[i] * volume;
        }

        return this;
    }

    /// <summary>Brings the loudest moment to the given level.</summary>
    public Track Level(float peak)
    {
        var loudest = Math.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs));
        if (loudest == 0)
            return this;

        foreach (var channel in (float[][])[Left, Right])
        {
            for (var i = 0; i < channel.Length; i++)
                channel[i] *= peak / loudest;
        }

        return this;
    }

    public Track Fade(double inSeconds, double outSeconds)
    {
        foreach (var channel in (float[][])[Left, Right])
        {
            for (var i = 0; i < channel.Length; i++)
            {
                var start = inSeconds > 0 ? i / (inSeconds * Rate) : 1;
                var end = outSeconds > 0 ? (channel.Length - 1 - i) / (outSeconds * Rate) : 1;
                var share = Math.Clamp(Math.Min(start, end), 0, 1);
                channel[i] *= (float)(share * share * (3 - 2 * share));
            }
        }

        return this;
    }
}
