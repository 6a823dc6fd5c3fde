using System.Diagnostics;
using Game.Saving;
using Game.World;
using Worlds;

namespace Benchmarks;

/// <summary>How long the game stands still for a save, and how long the disk is busy with it.</summary>
internal sealed class SaveBenchmark : IBenchmark
{
    private const int Saves = 21;

    public IReadOnlyList<string> Names => ["save.main", "save.total"];

    public IEnumerable<Figure> Run()
    {
        using var game = new PaperGame();
        game.MakeWorld();
        Save(game);
        var times = Enumerable.Range(0, Saves).Select(_ => Save(game)).ToList();
        yield return new Figure("save.main", times.Select(time => time.Main).Order().ElementAt(Saves / 2), "ms");
        yield return new Figure("save.total", times.Select(time => time.Total).Order().ElementAt(Saves / 2), "ms");
    }

    private static (double Main, double Total) Save(PaperGame game)
    {
        using var entered = game.Loop.Enter();
        var start = Stopwatch.GetTimestamp();
        var saving = game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto);
        var main = Stopwatch.GetElapsedTime(start);
        while (!saving.IsCompleted)
        {
            var frame = Stopwatch.GetTimestamp();
            game.Loop.Step(0);
            main += Stopwatch.GetElapsedTime(frame);
            Thread.Yield();
        }

        return (main.TotalMilliseconds, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
