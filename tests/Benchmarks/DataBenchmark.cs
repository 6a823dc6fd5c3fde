using System.Diagnostics;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration;

namespace Benchmarks;

/// <summary>How long all data sets take to load and check. Ask for it alone: only then is it as cold as a player's start.</summary>
internal sealed class DataBenchmark : IBenchmark
{
    public IReadOnlyList<string> Names => ["data.load", "data.load.again"];

    public IEnumerable<Figure> Run()
    {
        var player = Directory.CreateTempSubdirectory("meridian-benchmark-");
        try
        {
            foreach (var name in Names)
                yield return new Figure(name, Measure(player.FullName), "ms");
        }
        finally
        {
            player.Delete(recursive: true);
        }
    }

    private static double Measure(string playerFolder)
    {
        var start = Stopwatch.GetTimestamp();
        var loop = new MainLoop();
        using var services = new Container();
        services.Add(new RandomSource(1)).AsAll();
        services.AddGameData(new GameFolders(ContentFolder.Path, playerFolder));
        services.Start();

        using (loop.Enter())
        {
            var loading = services.Get<IGameDataManager>().InitAsync();
            while (!loading.IsCompleted)
                loop.Step(0.001);

            if (loading.Exception != null)
                throw loading.Exception;
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
