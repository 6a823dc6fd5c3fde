using Engine.Objects;

namespace Engine.Input.Hits;

/// <summary>Does something to scene objects.</summary>
public abstract class BaseSceneObjectsHitable : BaseHitable
{
    public IReadOnlyList<SceneObject>? Objects { get; set; }
}
