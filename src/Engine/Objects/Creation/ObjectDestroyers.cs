using Engine.Objects.Pools;

namespace Engine.Objects.Creation;

/// <summary>Takes one object out of the game: back to its pool, or for good.</summary>
public interface IObjectDestroyer
{
    event Action? OnDestroyed;

    void TryPush();
}

/// <inheritdoc cref="IObjectDestroyer"/>
public class BaseObjectDestroyer : Component, IObjectDestroyer
{
    /// <summary>An object without a pool lives on for a moment, so that its last sound or fade is not cut.</summary>
    protected const double Afterlife = 0.1;

    public event Action? OnDestroyed;

    public virtual void TryPush() => OnDestroyed?.Invoke();
}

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

/// <summary>Destroys an object that came from no pool.</summary>
public sealed class SceneObjectDestroyer : BaseObjectDestroyer
{
    /// <summary>Its own object where nothing else is named.</summary>
    public SceneObject? Destroyed { get; init; }

    public override void TryPush()
    {
        (Destroyed ?? Owner).Destroy(Afterlife);
        base.TryPush();
    }
}
