using System.Diagnostics;
using Driver;

namespace Benchmarks;

/// <summary>
/// From the click to the first picture of a screen that was never open before: the slowest of all screens and pop-ups there are, named in
/// its line.
/// </summary>
internal sealed class ScreenOpening : IBenchmark
{
    public IReadOnlyList<string> Names => ["screen.open"];

    public IEnumerable<Figure> Run()
    {
        // Players get code that is compiled already: the first round only compiles.
        Measure();
        var slowest = Measure().Concat(Measure()).GroupBy(opened => opened.Name, opened => opened.Milliseconds).MaxBy(opened => opened.Min())!;
        yield return new Figure("screen.open", slowest.Min(), $"ms ({slowest.Key})");
    }

    private static List<(string Name, double Milliseconds)> Measure()
    {
        var opened = new List<(string, double)>();
        using (var player = new Player())
        {
            player.StartGame();
            player.Until(() => player.Texts().Contains("New game"));
            opened.AddRange(Measure(player, Opening.OfMenu));
        }

        using (var player = new Player())
        {
            player.StartWorld();
            opened.AddRange(Measure(player, Opening.OfGame));
        }

        return opened;
    }

    private static IEnumerable<(string Name, double Milliseconds)> Measure(Player player, IReadOnlyList<Opening> openings)
    {
        foreach (var opening in openings)
        {
            var start = Stopwatch.GetTimestamp();
            var time = 0d;
            var opened = opening.Open(player, () => time = Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (opened is not null)
                yield return (opened.Name, time);

            Opening.CloseAll(player);
        }
    }
}
