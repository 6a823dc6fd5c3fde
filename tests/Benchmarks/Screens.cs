using Driver;
using Engine.Widgets;

namespace Benchmarks;

/// <summary>A screen full of figures, as the dashboards are, at rest and while they count.</summary>
internal sealed class Screens : IBenchmark
{
    private const int Texts = 300;
    private const int Changing = 60;

    private long _count = 1000;

    public IReadOnlyList<string> Names => ["frame.ui", "frame.alloc", "frame.idle"];

    public IEnumerable<Figure> Run()
    {
        using var player = new Player { SeesEachFrame = true };
        var labels =
            Enumerable.Range(0, Texts).Select(number => new Label { Text = (1000 + number).ToString(), Style = Text.Body }).ToArray();
        player.Show(new Canvas { Children = [new Panel { Children = [new Grid { Columns = 12, Children = [.. labels] }] }] });

        yield return new Figure("frame.idle", Timing.Milliseconds(() => player.Frame()), "ms");
        yield return new Figure("frame.alloc.idle", Allocated(() => player.Frame()), "bytes");
        yield return new Figure("frame.ui", Timing.Milliseconds(Count), "ms");

        // The new texts themselves are made by this benchmark, not by the frame.
        var own = Allocated(() => NewText());
        yield return new Figure("frame.alloc.ui", Allocated(Count) - own * Changing, "bytes");

        void Count()
        {
            for (var i = 0; i < Changing; i++)
                labels[i * Texts / Changing].Text = NewText();

            player.Frame();
        }
    }

    private string NewText() => (++_count).ToString();

    private static double Allocated(Action run)
    {
        const int times = 100;
        run();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++)
            run();

        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)times;
    }
}
