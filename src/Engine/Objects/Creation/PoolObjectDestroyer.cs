using Engine.Objects.Pools;

namespace Engine.Objects.Creation;

/// <summary>Gives an object back to its pool.</summary>
public sealed class PoolObjectDestroyer : BaseObjectDestroyer
{
    /// <summary>That of its own object where none is named.</summary>
    public PoolObject? PoolObject { get; init; }

    public override void TryPush()
    {
        var poolObject = PoolObject ?? Owner.Get<PoolObject>();
        if (poolObject?.Pool is { } pool)
            pool.Push(poolObject);
        else
            (poolObject?.Owner ?? Owner).Destroy(Afterlife);

        base.TryPush();
    }
}
