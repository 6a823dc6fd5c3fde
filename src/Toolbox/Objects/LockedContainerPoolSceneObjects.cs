using Engine.Objects;
using Engine.Objects.Pools;
using Foundation.Randoms;
using Foundation.Services;

namespace Toolbox.Objects;

/// <summary>One copy of each of several objects, lent by lot.</summary>
public sealed partial class LockedContainerPoolSceneObjects : BasePoolObjects
{
    private readonly List<IPoolObject> _containObjects = [];
    [Service] private IRandomSource _random;

    public required IReadOnlyList<Prefab<SceneObject>> OriginalsObjects { get; init; }

    /// <inheritdoc cref="PoolSceneObjects.CarriedTypes"/>
    public IReadOnlyList<Type> CarriedTypes { get; init; } = [];

    public override void Initialize()
    {
        foreach (var original in OriginalsObjects)
            Push(InstantiateObject(original));
    }

    public override IPoolObject? Pull()
    {
        if (!IsHasObject())
            return null;

        var index = _random.Int(0, _containObjects.Count);
        var poolObject = _containObjects[index];
        _containObjects.RemoveAt(index);
        return Lend(poolObject);
    }

    public override void Push(IPoolObject? poolObject)
    {
        // An object that is returned twice would be lent to two users.
        if (poolObject is null || !poolObject.GetOwner().IsAlive || _containObjects.Contains(poolObject))
            return;

        TakeOver(poolObject);
        poolObject.GetOwner().SetParent(Shelf);
        _containObjects.Add(poolObject);
        TellPushed(poolObject);
    }

    public override bool IsHasObject() => _containObjects.Count > 0;

    public override bool Carries(Type component) => CarriedTypes.Any(component.IsAssignableFrom);
}
