namespace Engine.Objects.Creation;

/// <summary>Creates an object and answers with the component that the caller wants to speak to.</summary>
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
