using System.Diagnostics;
using System.Globalization;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration;

namespace Benchmarks;

/// <summary>How long all data sets take to load and check, in a program that players have just started.</summary>
internal sealed class DataBenchmark : IBenchmark
{
    /// <summary>Lets this program load the data once, and nothing else.</summary>
    public const string ColdStart = "--load-data";

    private const int Starts = 9;

    public IReadOnlyList<string> Names => ["data.load"];

    public IEnumerable<Figure> Run()
    {
        using var program = new PublishedBenchmarks();
        var player = Directory.CreateTempSubdirectory("meridian-benchmark-");
        try
        {
            // The first start also keeps the copies of the data sets.
            var starts = Enumerable.Range(0, Starts + 1)
                .Select(_ => double.Parse(program.Run(ColdStart, player.FullName), CultureInfo.InvariantCulture))
                .Skip(1)
                .Order()
                .ToList();
            yield return new Figure("data.load", starts[Starts / 2], "ms");
        }
        finally
        {
            player.Delete(recursive: true);
        }
    }

    /// <returns>The milliseconds that it took.</returns>
    public static double Load(string playerFolder)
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
