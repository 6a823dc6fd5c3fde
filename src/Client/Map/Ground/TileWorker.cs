using System.Collections.Concurrent;

namespace Client.Map.Ground;

/// <summary>
/// The memory that a core needs to prepare tiles. It takes nearly a megabyte, so it is used again for the next tile, and for the next map,
/// unless the runtime has collected garbage in between.
/// </summary>
internal sealed class TileWorker
{
    private static readonly ConcurrentBag<WeakReference<TileWorker>> Free = [];

    private readonly Proximity _near = new();
    private readonly WeakReference<TileWorker> _own;

    private TileWorker()
    {
        (TileRasterizer, Outlines) = (new TileRasterizer(_near), new OutlineTracer(_near));
        _own = new WeakReference<TileWorker>(this);
    }

    /// <summary>As many workers as cores: more would only wait.</summary>
    public static ParallelOptions AllCores { get; } = new() { MaxDegreeOfParallelism = Environment.ProcessorCount };

    public TileRasterizer TileRasterizer { get; }

    public OutlineTracer Outlines { get; }

    public static TileWorker Take()
    {
        while (Free.TryTake(out var free))
            if (free.TryGetTarget(out var worker))
                return worker;

        return new TileWorker();
    }

    public void GiveBack() => Free.Add(_own);
}
