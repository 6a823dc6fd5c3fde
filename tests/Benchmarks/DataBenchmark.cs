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
        // In the repository, where the program finds the content.
        var program = Path.Combine(Repository.Folder, "tests", "Benchmarks", "bin", "published");
        var player = Directory.CreateTempSubdirectory("meridian-benchmark-");
        try
        {
            Published.Build("tests/Benchmarks", program);

            // The first start also keeps the copies of the data sets.
            var starts = Enumerable.Range(0, Starts + 1).Select(_ => Start(program, player.FullName)).Skip(1).Order().ToList();
            yield return new Figure("data.load", starts[Starts / 2], "ms");
        }
        finally
        {
            player.Delete(recursive: true);
            Directory.Delete(program, recursive: true);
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

    private static double Start(string folder, string playerFolder)
    {
        using var program = Process.Start(new ProcessStartInfo(Path.Combine(folder, "Benchmarks"), [ColdStart, playerFolder])
        {
            RedirectStandardOutput = true,
        })!;
        return double.Parse(program.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
    }
}
