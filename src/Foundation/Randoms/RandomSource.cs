using System.Diagnostics;
using System.Numerics;

namespace Foundation.Randoms;

/// <summary>Where every chance in the game comes from. Worker threads may draw too.</summary>
public interface IRandomSource
{
    /// <summary>Setting it starts the draws anew: the same seed gives the same game.</summary>
    int Seed { get; set; }

    /// <summary>
    /// A whole number from <paramref name="min"/> up to the one before <paramref name="end"/>, and min where nothing lies between.
    /// </summary>
    int Int(int min, int end);

    /// <summary>A whole number between the two, both included.</summary>
    int IntInclusive(int min, int max);

    /// <summary>A number between the two, both included.</summary>
    float Float(float min, float max);

    /// <summary>A number from 0 up to, but never quite, 1.</summary>
    double Double();

    /// <summary>A point in a circle around (0, 0), every spot as likely as any other.</summary>
    Vector2 PointInCircle(float radius = 1);
}

/// <summary>Draws that repeat when the seed does. No thread ever waits for another one.</summary>
public sealed class RandomSource : IRandomSource
{
    private const ulong Step = 0x9E3779B97F4A7C15;

    private ulong _state;
    private int _seed;

    /// <summary>A game whose draws differ each time.</summary>
    /// <remarks>The seed is a hash code, which differs in every run. A cryptographic one would load a whole library at the start.</remarks>
    public RandomSource() : this(HashCode.Combine(Stopwatch.GetTimestamp()) & int.MaxValue) { }

    public RandomSource(int seed) => Seed = seed;

    public int Seed
    {
        get => _seed;
        set
        {
            _seed = value;
            Interlocked.Exchange(ref _state, (ulong)value);
        }
    }

    public int Int(int min, int end) => end > min ? min + (int)Below((ulong)((long)end - min)) : min;

    public int IntInclusive(int min, int max) => max > min ? (int)(min + (long)Below((ulong)((long)max - min + 1))) : min;

    public float Float(float min, float max)
    {
        // One more step than a float can tell apart between 0 and 1, so that both ends come up.
        const int steps = 1 << 24;
        return (float)(min + ((double)max - min) * Below(steps + 1) / steps);
    }

    public double Double() => (Next() >> 11) * (1.0 / (1L << 53));

    public Vector2 PointInCircle(float radius = 1)
    {
        // The square root spreads the points evenly: without it, most would lie near the middle.
        var distance = radius * MathF.Sqrt(Float(0, 1));
        var (sine, cosine) = MathF.SinCos((float)(Double() * Math.Tau));
        return new Vector2(cosine, sine) * distance;
    }

    private ulong Below(ulong count) => Math.BigMul(Next(), count, out _);

    // SplitMix64: each draw scrambles a counter, which threads can share without a lock.
    private ulong Next()
    {
        var value = Interlocked.Add(ref _state, Step);
        value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9;
        value = (value ^ value >> 27) * 0x94D049BB133111EB;
        return value ^ value >> 31;
    }
}
