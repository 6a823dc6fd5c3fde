using System.Diagnostics;

namespace Benchmarks;

/// <summary>The published program while it runs on a virtual screen, as a player has it.</summary>
internal sealed class RunningGame : IDisposable
{
    private readonly Process _process;
    private readonly VirtualScreen _screen;
    private readonly long _start;

    /// <param name="arguments">A data folder among them takes the place of the usual one.</param>
    public RunningGame(string folder, VirtualScreen screen, params string[] arguments)
    {
        _screen = screen;
        screen.Clear();
        _start = Stopwatch.GetTimestamp();
        _process = Process.Start(new ProcessStartInfo(Path.Combine(folder, "Meridian"), [
            "--data",
            Path.Combine(folder, "data"),
            .. arguments,
        ])
        {
            Environment = { ["DISPLAY"] = screen.Name },
        })!;
    }

    public double Megabytes
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>How long the processor has worked for the main thread: a busy machine then tells the same as one at rest.</summary>
    public double MainThreadMilliseconds => long.Parse(File.ReadAllText($"/proc/{_process.Id}/schedstat").Split(' ')[0]) / 1e6;

    /// <returns>Milliseconds from the start of the program until the condition holds.</returns>
    public double Until(Func<bool> condition) => Until(condition, _start);

    /// <returns>Milliseconds from the click until the condition holds.</returns>
    public double Click(int x, int y, Func<bool> condition)
    {
        _screen.Click(x, y);
        return Until(condition, Stopwatch.GetTimestamp());
    }

    /// <returns>How busy one core is, in per cent.</returns>
    public double MeasureProcessor(double seconds)
    {
        _process.Refresh();
        var before = _process.TotalProcessorTime;
        Pause(seconds);
        _process.Refresh();
        return (_process.TotalProcessorTime - before).TotalSeconds / seconds * 100;
    }

    public static void Pause(double seconds)
    {
#pragma warning disable RS0030 // Measures another program, whose time is the wall clock's.
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
#pragma warning restore RS0030
    }

    /// <summary>Ends as by the player's hand: the game saves first.</summary>
    public void Quit()
    {
        Process.Start("kill", [_process.Id.ToString()])!.WaitForExit();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            _process.Kill();

        _process.WaitForExit();
        _process.Dispose();
    }

    private double Until(Func<bool> condition, long start)
    {
        while (!condition())
        {
            if (_process.HasExited || Stopwatch.GetElapsedTime(start).TotalSeconds > 30)
                throw new InvalidOperationException("The published game doesn't show what it should.");

            // Leaves processor time to the screen's server.
            Pause(0.001);
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
