using System.Diagnostics;
using System.Runtime.InteropServices;
using Game.Session;
using Worlds;

namespace Benchmarks;

/// <summary>Whether the picture goes on moving while the whole world arms and fights, and how fast decades pass without a picture.</summary>
internal sealed partial class ComputerPlayersBenchmark : IBenchmark
{
    private const int Years = 50;

    public IReadOnlyList<string> Names => ["ai.step", "world.years"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        game.MakeWorld();
        using var played = new PlayedWorld(game);
        var date = played.Get<IGameDateService>();
        var (first, longest, start) = (date.GetCurrentDate().Year, 0.0, Stopwatch.GetTimestamp());
        while (date.GetCurrentDate().Year < first + Years)
        {
            var (before, collections) = (OwnMilliseconds(), GC.CollectionCount(0));
            played.Play(1);

            // In the first decades everything runs for the first time, and is made faster.
            if (date.GetCurrentDate().Year > first + 20 && GC.CollectionCount(0) == collections)
                longest = Math.Max(longest, OwnMilliseconds() - before);
        }

        yield return new Figure("ai.step", longest, "ms");
        yield return new Figure("world.years", Stopwatch.GetElapsedTime(start).TotalSeconds, "s");
    }

    /// <summary>What this thread has worked: on a busy computer, the clock counts others in.</summary>
    private static double OwnMilliseconds()
    {
        const int thread = 3;
        Span<long> time = stackalloc long[2];
        _ = GetTime(thread, ref time[0]);
        return time[0] * 1e3 + time[1] / 1e6;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, ref long secondsAndNanoseconds);
}
