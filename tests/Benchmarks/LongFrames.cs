using System.Globalization;

namespace Benchmarks;

/// <summary>
/// The frames that could stutter, in a small and in a large window: processor time of the main thread, in the program as players get it. Of
/// all screens there are, the slowest one counts, named in its line, and a usual one beside it.
/// </summary>
internal sealed class LongFrames : IBenchmark
{
    private const int Evenings = 3;

    public IReadOnlyList<string> Names =>
    [
        "menu.comes",
        "world.settles",
        "menu.pause",
        "menu.pause.first",
        "screen.open",
        "screen.open.first",
        "battle.begins.first",
        "battle.begins",
        "battle.goes.on",
        "country.falls",
        "game.ends",
    ];

    public IEnumerable<Figure> Run()
    {
        using var program = new PublishedBenchmarks();
        foreach (var (size, name) in (((int, int), string)[])[((1280, 720), ""), ((3840, 2160), ".4k")])
        {
            var frames = Enumerable.Range(0, Evenings)
                .SelectMany(_ => Play(program, size))
                .GroupBy(frame => (frame.Kind, frame.Name), frame => frame.Milliseconds);
            foreach (var kind in frames.GroupBy(frame => frame.Key.Kind))
            {
                var slowest = kind.MaxBy(frame => frame.Min())!;
                yield return new Figure(kind.Key + name, slowest.Min(), $"ms ({slowest.Key.Name})");
                if (kind.Count() > 1)
                    yield return new Figure(
                        kind.Key + ".usual" + name, kind.Select(frame => frame.Min()).Order().ElementAt(kind.Count() / 2), "ms");
            }
        }
    }

    private static List<(string Kind, string Name, double Milliseconds)> Play(PublishedBenchmarks program, (int Width, int Height) size)
    {
        var lines =
            program.Run(Evening.Command, size.Width.ToString(), size.Height.ToString()).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return [.. lines.Select(line => line.Split(' ')).Select(words => (words[0], words[1], double.Parse(
            words[2], CultureInfo.InvariantCulture)))];
    }
}
