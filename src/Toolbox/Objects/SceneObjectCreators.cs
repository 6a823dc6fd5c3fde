using Engine.Objects;
using Engine.Objects.Pools;
using Foundation.Identifiers;

namespace Toolbox.Objects;

/// <summary>Finds or makes the scene object for a request (a key, tags, a type of component), or returns null where nothing fits.</summary>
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

/// <summary>Finds the template for each kind of request. How an object is made from it is up to the derived class.</summary>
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

/// <summary>Creates objects by taking them from pools: they come switched off, at the root of the scene.</summary>
public sealed class PoolSceneObjectsCreator : BaseSceneObjectCreator
{
    public required PoolProvider PoolProvider { get; init; }

    public override SceneObject? CreateObject(SceneObject? template) => template;

    public override Task<SceneObject?> CreateObjectAsync(SceneObject? template) => Task.FromResult(template);

    public override SceneObject? GetTemplateObject(string key) => PoolProvider.Pull(key)?.GetOwner();

    public override SceneObject? GetTemplateObject(IReadOnlyCollection<string> keys) => PoolProvider.Pull(keys)?.GetOwner();

    public override SceneObject? GetTemplateObject(string key, IReadOnlyCollection<string> tags) => GetTemplateObject(tags);

    public override SceneObject? GetTemplateObject(Type component) => PoolProvider.Pull(component)?.GetOwner();

    protected override void WhenCreated() => PoolProvider.Initialize();
}
