namespace Engine.Objects.Creation;

/// <summary>Destroys an object that came from no pool.</summary>
public sealed class SceneObjectDestroyer : BaseObjectDestroyer
{
    /// <summary>Its own object where nothing else is named.</summary>
    public SceneObject? Destroyed { get; init; }

    public override void TryPush()
    {
        (Destroyed ?? Owner).Destroy(Afterlife);
        base.TryPush();
    }
}
