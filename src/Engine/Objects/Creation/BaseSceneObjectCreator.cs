using Foundation.Identifiers;

namespace Engine.Objects.Creation;

/// <summary>Finds the template for each kind of wish; how an object comes from it is up to the kind of creator.</summary>
public abstract class BaseSceneObjectCreator : Component, ISceneObjectCreator
{
    public abstract SceneObject? CreateObject(SceneObject? template);

    public abstract Task<SceneObject?> CreateObjectAsync(SceneObject? template);

    public abstract SceneObject? GetTemplateObject(string key);

    public abstract SceneObject? GetTemplateObject(IReadOnlyCollection<string> keys);

    public abstract SceneObject? GetTemplateObject(string key, IReadOnlyCollection<string> tags);

    public abstract SceneObject? GetTemplateObject(Type component);

    public SceneObject? GetTemplateObject<T>()
        where T : class => GetTemplateObject(typeof(T));

    public SceneObject? CreateObject(string key) => CreateObject(GetTemplateObject(key));

    public SceneObject? CreateObject(IReadOnlyCollection<string> keys) => CreateObject(GetTemplateObject(keys));

    public SceneObject? CreateObject(GuidAsset identifier) => CreateObject(GetTemplateObject(identifier.Key));

    public SceneObject? CreateObject(GuidAssetList tags) => CreateObject(GetTemplateObject(tags.GetGuidsKeys()));

    public SceneObject? CreateObject(string key, GuidAssetList tags) => CreateObject(GetTemplateObject(key, tags.GetGuidsKeys()));

    public SceneObject? CreateObject<T>()
        where T : class => CreateObject(GetTemplateObject<T>());

    public SceneObject? CreateObject(Type component) => CreateObject(GetTemplateObject(component));

    public Task<SceneObject?> CreateObjectAsync(string key) => CreateObjectAsync(GetTemplateObject(key));

    public Task<SceneObject?> CreateObjectAsync(IReadOnlyCollection<string> keys) => CreateObjectAsync(GetTemplateObject(keys));

    public Task<SceneObject?> CreateObjectAsync(GuidAsset identifier) => CreateObjectAsync(GetTemplateObject(identifier.Key));

    public Task<SceneObject?> CreateObjectAsync(GuidAssetList tags) => CreateObjectAsync(GetTemplateObject(tags.GetGuidsKeys()));

    public Task<SceneObject?> CreateObjectAsync(string key, GuidAssetList tags) =>
        CreateObjectAsync(GetTemplateObject(key, tags.GetGuidsKeys()));

    public Task<SceneObject?> CreateObjectAsync<T>()
        where T : class => CreateObjectAsync(GetTemplateObject<T>());

    public Task<SceneObject?> CreateObjectAsync(Type component) => CreateObjectAsync(GetTemplateObject(component));
}
