using Foundation.Identifiers;

namespace Engine.Objects.Creation;

/// <summary>Turns a wish (a key, tags, a type of component) into a scene object, or null where nothing fits.</summary>
public interface ISceneObjectCreator
{
    SceneObject? CreateObject(SceneObject? template);

    SceneObject? CreateObject(IReadOnlyCollection<string> keys);

    SceneObject? CreateObject(GuidAsset identifier);

    SceneObject? CreateObject(GuidAssetList tags);

    SceneObject? CreateObject(string key, GuidAssetList tags);

    SceneObject? CreateObject<T>()
        where T : class;

    SceneObject? CreateObject(Type component);

    Task<SceneObject?> CreateObjectAsync(SceneObject? template);

    Task<SceneObject?> CreateObjectAsync(string key);

    Task<SceneObject?> CreateObjectAsync(IReadOnlyCollection<string> keys);

    Task<SceneObject?> CreateObjectAsync(GuidAsset identifier);

    Task<SceneObject?> CreateObjectAsync(GuidAssetList tags);

    Task<SceneObject?> CreateObjectAsync(string key, GuidAssetList tags);

    Task<SceneObject?> CreateObjectAsync<T>()
        where T : class;

    Task<SceneObject?> CreateObjectAsync(Type component);
}
