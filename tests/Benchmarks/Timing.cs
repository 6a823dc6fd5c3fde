using System.Diagnostics;

namespace Benchmarks;

/// <summary>Measures short things often enough for a reliable result.</summary>
internal static class Timing
{
    /// <returns>The middle one of several runs, after some that only warm up.</returns>
    public static double Milliseconds(Action run, int times = 200, int warmUp = 100)
    {
        for (var i = 0; i < warmUp; i++)
            run();

        var results = new double[times];
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run();
            results[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(results);
        return results[times / 2];
    }
}
