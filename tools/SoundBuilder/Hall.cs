namespace SoundBuilder;

/// <summary>Adds the echo of a room.</summary>
internal static class Hall
{
    private const double FirstEcho = 0.018;

    // In samples. The numbers have no common divisor, so that the echoes never coincide and become a tone.
    private static readonly int[] Delays = [1259, 1381, 1511, 1627, 1783, 1931, 2053, 2251, 2371, 2473, 2671, 2801, 2963, 3089, 3217, 3391];
    private static readonly int[] Scattering = [211, 157, 563, 409];

    /// <param name="size">Seconds until the echo is gone.</param>
    /// <param name="share">The share of the echo in the result.</param>
    public static Track In(Track dry, double size, float share)
    {
        var echo = Echo(dry, size);
        return dry.Amplify(1 - share).Mix(echo, volume: share * 0.5f);
    }

    /// <summary>What comes back from the walls.</summary>
    public static Track Echo(Track sound, double size)
    {
        var echo = new Track(sound.Seconds);
        var lines = Array.ConvertAll(Delays, static length => new float[length]);
        var dull = new float[lines.Length];
        var gains = Array.ConvertAll(Delays, length => (float)Math.Pow(0.001, length / (size * Track.Rate)));
        var heard = new float[lines.Length];
        var (left, right) = (new Wall(Scattering, 0), new Wall(Scattering, 23));
        var late = (int)(FirstEcho * Track.Rate);
        for (var i = late; i < sound.Length; i++)
        {
            var sum = 0f;
            for (var line = 0; line < lines.Length; line++)
            {
                // Air and curtains absorb high notes first.
                dull[line] += (lines[line][i % Delays[line]] - dull[line]) * 0.62f;
                heard[line] = dull[line] * gains[line];
                sum += heard[line];
            }

            // Each delay line gets the output of all others, so that the number of echoes grows quickly.
            sum *= 2f / lines.Length;
            var (fromLeft, fromRight) = (left.Scatter(sound.Left[i - late]), right.Scatter(sound.Right[i - late]));
            for (var line = 0; line < lines.Length; line++)
                lines[line][i % Delays[line]] = heard[line] - sum + (line % 2 == 0 ? fromLeft : fromRight);

            for (var line = 0; line < lines.Length; line += 2)
            {
                var sign = line % 4 == 0 ? 0.5f : -0.5f;
                echo.Left[i] += heard[line] * sign;
                echo.Right[i] += heard[line + 1] * sign;
            }
        }

        return echo;
    }

    /// <summary>Splits a sound into many small echoes before it enters the room, as rough walls do. Low notes pass unchanged.</summary>
    private sealed class Wall(int[] lengths, int spread)
    {
        private readonly float[][] _memories = Array.ConvertAll(lengths, length => new float[length + spread]);
        private int _now;
        private float _low;

        public float Scatter(float wave)
        {
            _low += (wave - _low) * 0.02f;
            wave -= _low;
            foreach (var memory in _memories)
            {
                ref var kept = ref memory[_now % memory.Length];
                var old = kept;
                kept = wave + old * 0.62f;
                wave = old - kept * 0.62f;
            }

            _now++;
            return wave;
        }
    }
}
