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
