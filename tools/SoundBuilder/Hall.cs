namespace SoundBuilder;

/// <summary>The room around the sounds: many echoes that grow dull and die away.</summary>
internal static class Hall
{
    // Lengths without a common divisor, so that the echoes never fall together into a tone.
    private static readonly int[] Delays = [1687, 1931, 2053, 2251, 2473, 2671, 2963, 3217];

    /// <param name="size">Seconds until the echo is gone.</param>
    /// <param name="share">How much of the room is heard beside the sound itself.</param>
    public static Track In(Track dry, double size, float share)
    {
        var wet = new Track(dry.Seconds);
        var lines = Array.ConvertAll(Delays, static length => new float[length]);
        var dull = new float[lines.Length];
        var gains = Array.ConvertAll(Delays, length => (float)Math.Pow(0.001, length / (size * Track.Rate)));
        Span<float> heard = stackalloc float[lines.Length];
        for (var i = 0; i < dry.Length; i++)
        {
            var sum = 0f;
            for (var line = 0; line < lines.Length; line++)
            {
                dull[line] += (lines[line][i % Delays[line]] - dull[line]) * 0.55f;
                heard[line] = dull[line] * gains[line];
                sum += heard[line];
            }

            // Each line hears all others: a few echoes soon become thousands.
            sum *= 2f / lines.Length;
            for (var line = 0; line < lines.Length; line++)
                lines[line][i % Delays[line]] = heard[line] - sum + (line % 2 == 0 ? dry.Left[i] : dry.Right[i]);

            wet.Left[i] = heard[0] + heard[2] - heard[4] + heard[6];
            wet.Right[i] = heard[1] - heard[3] + heard[5] + heard[7];
        }

        for (var i = 0; i < dry.Length; i++)
        {
            dry.Left[i] = dry.Left[i] * (1 - share) + wet.Left[i] * share * 0.5f;
            dry.Right[i] = dry.Right[i] * (1 - share) + wet.Right[i] * share * 0.5f;
        }

        return dry;
    }
}
