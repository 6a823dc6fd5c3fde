using Engine.Objects.Pools;

namespace Engine.Objects.Creation;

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
