using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Counts how long the processor has worked for this thread alone: a busy machine then tells the same as one at rest.</summary>
internal static partial class ThreadTime
{
    private const int OfThisThread = 3;

    public static double Milliseconds
    {
        get
        {
            clock_gettime(OfThisThread, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Passed time);

    private struct Passed
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
