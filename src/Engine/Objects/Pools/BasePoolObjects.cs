using Engine.Motion;
using Foundation.Identifiers;
using Foundation.Logging;
using Foundation.Services;

namespace Engine.Objects.Pools;

/// <summary>Lends copies of an object and takes them back.</summary>
public interface IPool
{
    event EventHandler<IPoolObject>? OnPushed;

    event EventHandler<IPoolObject>? OnPulled;

    void Push(IPoolObject? poolObject);

    /// <returns>A copy that is switched off and stands at the root of the scene, or null when the pool has none to give.</returns>
    IPoolObject? Pull();

    bool IsHasObject();
}

/// <summary>The base of all pools: their tags, and the copies in use.</summary>
public abstract partial class BasePoolObjects : Component, IPool
{
    private readonly List<IPoolObject> _pulledObjects = [];
    [Service] private Tweens? _tweens;

    public event EventHandler<IPoolObject>? OnPushed;

    public event EventHandler<IPoolObject>? OnPulled;

    public string Key { get; init; } = "";

    /// <summary>A provider finds the pool by them.</summary>
    public GuidAssetList Guids { get; init; } = new();

    public IReadOnlyList<IPoolObject> PulledObjects => _pulledObjects;

    /// <summary>Idle copies wait below it. Without one they wait below the pool's own object.</summary>
    public SceneObject? Container { get; init; }

    protected SceneObject Shelf => Container ?? Owner;

    public abstract void Initialize();

    public abstract IPoolObject? Pull();

    public abstract void Push(IPoolObject? poolObject);

    public abstract bool IsHasObject();

    /// <summary>Whether copies of this pool carry such a component. None is built to find out.</summary>
    public abstract bool Carries(Type component);

    public void AddPulledObjects(IPoolObject poolObject) => _pulledObjects.Add(poolObject);

    public void RemovePulledObjects(IPoolObject poolObject) => _pulledObjects.Remove(poolObject);

    protected IPoolObject Lend(IPoolObject poolObject)
    {
        AddPulledObjects(poolObject);
        poolObject.GetOwner().SetParent(null);
        OnPulled?.Invoke(this, poolObject);
        return poolObject;
    }

    /// <summary>Switches a copy off and adds it to this pool. Another pool must not destroy it any more.</summary>
    protected void TakeOver(IPoolObject poolObject)
    {
        RemovePulledObjects(poolObject);
        if (poolObject.Pool is BasePoolObjects other && other != this)
            other.RemovePulledObjects(poolObject);

        _tweens?.KillBelow(poolObject.GetOwner());
        poolObject.GetOwner().Active = false;
        poolObject.Initialize(this);
    }

    protected void TellPushed(IPoolObject poolObject) => OnPushed?.Invoke(this, poolObject);

    /// <returns>A copy with its services, switched off, or null when it can't be built.</returns>
    protected IPoolObject? InstantiateObject(Prefab<SceneObject> original)
    {
        SceneObject? copy = null;
        try
        {
            copy = original();
            copy.Active = false;
            if (copy.Get<IPoolObject>() is not { } poolObject)
            {
                var added = new PoolObject();
                copy.Add(added);
                poolObject = added;
            }

            copy.SetParent(Shelf, keepPlace: false);
            poolObject.Initialize(this);
            return poolObject;
        }
        catch (Exception error)
        {
            LoggingSystem.LogError($"{Owner.Name}: {error.Message}");
            copy?.Destroy();
            return null;
        }
    }
}
