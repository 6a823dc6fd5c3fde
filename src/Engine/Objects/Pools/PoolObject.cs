namespace Engine.Objects.Pools;

/// <summary>An object that goes back to its pool when it is no longer needed.</summary>
public interface IPoolObject
{
    event EventHandler<IPoolObject>? OnPushed;

    IPool? Pool { get; }

    void Initialize(IPool pool);

    void Push();

    /// <returns>The pooled object itself or its component of this type, or null.</returns>
    T? GetOwner<T>()
        where T : class;

    SceneObject GetOwner();
}

/// <summary>Remembers the pool of an object, so that it can be given back.</summary>
public sealed class PoolObject : Component, IPoolObject
{
    public event EventHandler<IPoolObject>? OnPushed;

    public IPool? Pool { get; private set; }

    public void Initialize(IPool pool) => Pool = pool;

    public void Push()
    {
        Pool?.Push(this);
        OnPushed?.Invoke(this, this);
    }

    public T? GetOwner<T>()
        where T : class => Owner.Get<T>();

    public SceneObject GetOwner() => Owner;
}
