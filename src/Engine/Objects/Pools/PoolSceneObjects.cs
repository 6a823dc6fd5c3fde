namespace Engine.Objects.Pools;

/// <summary>Copies of one object: list rows, marks on the map, missiles. What came back last goes out first.</summary>
public sealed class PoolSceneObjects : BasePoolObjects
{
    private readonly Stack<IPoolObject> _objectQueue = new();
    private bool _hasAdopted;

    public Prefab<SceneObject>? OriginalObject { get; set; }

    /// <summary>What <see cref="Carries"/> answers for, beside the types of copies that exist already.</summary>
    public IReadOnlyList<Type> CarriedTypes { get; init; } = [];

    public int StartSizePool { get; set; }

    /// <summary>A locked pool makes no copies on demand.</summary>
    public bool IsLockedPool { get; init; }

    public bool IsInited { get; private set; }

    public IReadOnlyCollection<IPoolObject> ObjectQueue => _objectQueue;

    public void Initialize(Prefab<SceneObject> original)
    {
        OriginalObject = original;
        Initialize();
    }

    public override void Initialize()
    {
        AdoptChildren();
        if (IsInited)
            return;

        IsInited = true;
        for (var i = 0; i < StartSizePool; i++)
            CreatePoolObject();
    }

    public override IPoolObject? Pull()
    {
        AdoptChildren();
        if (!IsHasObject())
            return null;

        // A copy may have been destroyed while it lay here.
        while (_objectQueue.TryPeek(out var idle) && !idle.GetOwner().IsAlive)
            _objectQueue.Pop();

        if (_objectQueue.Count == 0 && !IsLockedPool)
            CreatePoolObject();

        return _objectQueue.TryPop(out var poolObject) ? Lend(poolObject) : null;
    }

    public override void Push(IPoolObject? poolObject)
    {
        if (poolObject is null || !poolObject.GetOwner().IsAlive)
            return;

        var copy = poolObject.GetOwner();
        var isBack = _objectQueue.Contains(poolObject);
        TakeOver(poolObject);
        if (isBack || Shelf.ActiveInHierarchy)
            copy.SetParent(Shelf);

        if (isBack)
            return;

        _objectQueue.Push(poolObject);
        TellPushed(poolObject);
    }

    public override bool IsHasObject() => !IsLockedPool || _objectQueue.Count > 0;

    public override bool Carries(Type component) =>
        CarriedTypes.Any(component.IsAssignableFrom)
        || (_objectQueue.TryPeek(out var copy) && copy.GetOwner().Components.Any(component.IsInstanceOfType));

    public void CreatePoolObject()
    {
        if (OriginalObject is not null && InstantiateObject(OriginalObject) is { } copy)
            Push(copy);
    }

    /// <summary>Destroys every copy, those in use included. The next use starts anew.</summary>
    public void ResetPool()
    {
        foreach (var poolObject in PulledObjects.ToArray())
        {
            RemovePulledObjects(poolObject);
            poolObject.GetOwner().Destroy();
        }

        foreach (var poolObject in _objectQueue)
            poolObject.GetOwner().Destroy();

        _objectQueue.Clear();
        IsInited = false;
    }

    protected override void WhenCreated() => AdoptChildren();

    // Children that were composed below the container become its first objects.
    private void AdoptChildren()
    {
        if (_hasAdopted)
            return;

        _hasAdopted = true;
        foreach (var child in Shelf.Children)
        {
            if (child.Get<IPoolObject>() is not { Pool: null } poolObject)
                continue;

            poolObject.Initialize(this);
            _objectQueue.Push(poolObject);
            IsInited = true;
        }
    }
}
