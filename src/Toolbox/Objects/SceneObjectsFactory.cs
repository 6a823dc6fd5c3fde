using Engine.Objects;
using Foundation.Identifiers;

namespace Toolbox.Objects;

/// <summary>Creates an object and returns the component that the caller needs.</summary>
public interface ISceneObjectsFactory
{
    SceneObject? CreateObject(string key);

    SceneObject? CreateObject(IReadOnlyCollection<string> tags);

    T? CreateObject<T>(string key)
        where T : class;

    T? CreateObject<T>(IReadOnlyCollection<string> tags)
        where T : class;

    T? CreateObject<T>()
        where T : class;

    T? CreateObject<T>(Type component)
        where T : class;
}

/// <summary>The front of a creator for one family of objects, such as pop-ups.</summary>
public abstract class SceneObjectsFactory : Component, ISceneObjectsFactory
{
    public required BaseSceneObjectCreator ObjectsCreator { get; init; }

    public GuidAssetList Guids { get; init; } = new();

    public SceneObject? CreateObject(string key) => ObjectsCreator.CreateObject(key);

    public SceneObject? CreateObject(IReadOnlyCollection<string> tags) => ObjectsCreator.CreateObject(tags);

    public T? CreateObject<T>(string key)
        where T : class => CreateObject(key)?.Get<T>();

    public T? CreateObject<T>(IReadOnlyCollection<string> tags)
        where T : class => CreateObject(tags)?.Get<T>();

    public T? CreateObject<T>()
        where T : class => CreateObject<T>(typeof(T));

    public T? CreateObject<T>(Type component)
        where T : class => ObjectsCreator.CreateObject(component)?.Get<T>();
}
