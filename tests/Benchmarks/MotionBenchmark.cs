using Engine.Motion;
using Engine.Objects;
using Foundation.Time;

namespace Benchmarks;

/// <summary>A frame in which 10,000 things are on their way.</summary>
internal sealed class MotionBenchmark : IBenchmark
{
    private const int Count = 10_000;

    public IReadOnlyList<string> Names => ["tweens.10k"];

    public IEnumerable<Figure> Run()
    {
        var clock = new Clock();
        var tweens = new Tweens(clock);
        for (var i = 0; i < Count; i++)
        {
            var moved = new SceneObject();
            _ = i % 2 == 0 ? tweens.MoveX(moved, i, 3600) : tweens.Scale(moved, i, 3600).Ease(Ease.InOutSine);
        }

        yield return new Figure("tweens.10k", Timing.Milliseconds(Frame, times: 500, warmUp: 500), "ms");

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Frame();

        yield return new Figure("tweens.10k.alloc", (GC.GetAllocatedBytesForCurrentThread() - before) / 100, "bytes");

        void Frame()
        {
            clock.Advance(0.016);
            tweens.Step();
        }
    }
}
