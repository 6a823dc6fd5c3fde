using System.Collections.Concurrent;

namespace Client.Map.Ground;

/// <summary>
/// The memory that a core needs to prepare tiles. It takes more than a megabyte, so it is used again for the next tile, and for the next
/// map.
/// </summary>
internal sealed class TileWorker
{
    private static readonly ConcurrentBag<TileWorker> Free = [];

    private readonly Proximity _near = new();

    private TileWorker() => (TileRasterizer, Outlines) = (new TileRasterizer(_near), new OutlineTracer(_near));

    /// <summary>As many workers as cores: more would only wait.</summary>
    public static ParallelOptions AllCores { get; } = new() { MaxDegreeOfParallelism = Environment.ProcessorCount };

    public TileRasterizer TileRasterizer { get; }

    public OutlineTracer Outlines { get; }

    public static TileWorker Take() => Free.TryTake(out var free) ? free : new TileWorker();

    /// <summary>Frees the memory of those that wait for work.</summary>
    public static void DropFree() => Free.Clear();

    public void GiveBack() => Free.Add(this);
}
