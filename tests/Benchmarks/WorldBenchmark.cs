using System.Diagnostics;
using Foundation.Storage;
using Game.Configuration;
using Worlds;

namespace Benchmarks;

/// <summary>How long a new world takes, and how large it is when it is saved.</summary>
internal sealed class WorldBenchmark : IBenchmark
{
    public IReadOnlyList<string> Names => ["world.create.first", "world.create", "world.copy", "world.size"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        var first = Stopwatch.GetTimestamp();
        game.MakeWorld();
        yield return new Figure("world.create.first", Stopwatch.GetElapsedTime(first).TotalMilliseconds, "ms");
        yield return new Figure("world.create", Timing.Milliseconds(() => game.MakeWorld(), times: 10, warmUp: 5), "ms");
        yield return new Figure("world.copy", Timing.Milliseconds(() => game.World.TakeSnapshot(), times: 20, warmUp: 20), "ms");

        using var text = new MemoryStream();
        new GameJson(GameRecordTypes.Create()).Write(text, game.World);
        yield return new Figure("world.size", text.Length / 1e6, "MB");
    }
}
