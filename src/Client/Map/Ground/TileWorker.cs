using System.Collections.Concurrent;

namespace Client.Map.Ground;

/// <summary>
/// What a core needs to prepare tiles. That takes more than a megabyte, so the next tile uses it again, and so does the next map.
/// </summary>
internal sealed class TileWorker
{
    private static readonly ConcurrentBag<TileWorker> Free = [];

    private readonly Proximity _near = new();

    private TileWorker() => (TileRasterizer, Outlines) = (new TileRasterizer(_near), new OutlineTracer(_near));

    /// <summary>No more workers than cores: the others would only wait.</summary>
    public static ParallelOptions AllCores { get; } = new() { MaxDegreeOfParallelism = Environment.ProcessorCount };

    public TileRasterizer TileRasterizer { get; }

    public OutlineTracer Outlines { get; }

    public static TileWorker Take() => Free.TryTake(out var free) ? free : new TileWorker();

    public void GiveBack() => Free.Add(this);
}
