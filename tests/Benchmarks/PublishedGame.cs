using System.Diagnostics;

namespace Benchmarks;

/// <summary>The program as players get it: from its start to the first picture, and while nothing happens.</summary>
internal sealed class PublishedGame : IBenchmark
{
    public IReadOnlyList<string> Names => ["start.window", "idle.cpu", "idle.memory"];

    public IEnumerable<Figure> Run()
    {
        var folder = Directory.CreateTempSubdirectory("meridian-published").FullName;
        try
        {
            Published.Build("src/Desktop", folder);
            using var screen = new VirtualScreen();

            // The first start also reads the files into the system's memory.
            var starts = new List<double>();
            for (var i = 0; i < 6; i++)
                starts.Add(Start(folder, screen, out _, idleSeconds: 0).Milliseconds);

            yield return new Figure("start.window", starts.Skip(1).Order().ElementAt(2), "ms");

            var idle = Start(folder, screen, out var memory, idleSeconds: 10);
            yield return new Figure("idle.cpu", idle.Processor, "%");
            yield return new Figure("idle.memory", memory, "MB");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static (double Milliseconds, double Processor) Start(string folder, VirtualScreen screen, out double megabytes, double idleSeconds)
    {
        screen.Clear();
        var start = Stopwatch.GetTimestamp();
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(folder, "Meridian"), ["--data", Path.Combine(folder, "data")])
        {
            Environment = { ["DISPLAY"] = screen.Name },
        })!;
        while (!screen.ShowsSomething())
        {
            if (game.HasExited || Stopwatch.GetElapsedTime(start).TotalSeconds > 30)
                throw new InvalidOperationException("The published game shows no picture.");
        }

        var milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var processor = 0.0;
        if (idleSeconds > 0)
        {
            // What follows the first picture, such as loading the rest, is not idling.
            Pause(5);
            game.Refresh();
            var before = game.TotalProcessorTime;
            Pause(idleSeconds);
            game.Refresh();
            processor = (game.TotalProcessorTime - before).TotalSeconds / idleSeconds * 100;
        }

        megabytes = game.WorkingSet64 / 1e6;
        game.Kill();
        game.WaitForExit();
        return (milliseconds, processor);
    }

    private static void Pause(double seconds)
    {
#pragma warning disable RS0030 // Measures another program, whose time is the wall clock's.
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
#pragma warning restore RS0030
    }
}
