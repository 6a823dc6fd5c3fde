using System.Diagnostics;
using System.Runtime.InteropServices;
using Game.Session;
using Worlds;

namespace Benchmarks;

/// <summary>
/// Whether the picture goes on moving while the whole world arms and fights, and how fast decades pass without a picture.
/// </summary>
internal sealed partial class ComputerPlayersBenchmark : IBenchmark
{
    private const int Years = 50;
    private const int Times = 4;

    public IReadOnlyList<string> Names => ["ai.step", "world.years"];

    public IEnumerable<Figure> Run()
    {
        // The world is the same in each run, so anything above the shortest time of a step comes from outside of the game.
        var steps = new List<double>();
        var quickest = double.PositiveInfinity;
        for (var time = 0; time < Times; time++)
            quickest = Math.Min(quickest, PlayYears(steps));

        yield return new Figure("ai.step", steps.Max(), "ms");
        yield return new Figure("world.years", quickest, "s");
    }

    /// <param name="steps">The shortest time that each step has ever taken.</param>
    /// <returns>Seconds for all years.</returns>
    private static double PlayYears(List<double> steps)
    {
        using var game = new PaperGame();
        game.MakeWorld();
        using var played = new PlayedWorld(game);
        var date = played.Get<IGameDateService>();
        var (end, start) = (date.GetCurrentDate().Year + Years, Stopwatch.GetTimestamp());
        for (var step = 0; date.GetCurrentDate().Year < end; step++)
        {
            var before = OwnMilliseconds();
            played.Play(1);
            var time = OwnMilliseconds() - before;
            if (step == steps.Count)
                steps.Add(time);
            else
                steps[step] = Math.Min(steps[step], time);
        }

        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Processor time of this thread. On a busy computer, a clock would also count the time of other programs.</summary>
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
