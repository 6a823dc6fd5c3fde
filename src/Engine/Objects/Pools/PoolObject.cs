namespace Engine.Objects.Pools;

/// <summary>Remembers the pool of an object, so that whoever holds it can give it back.</summary>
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
