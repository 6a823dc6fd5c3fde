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
