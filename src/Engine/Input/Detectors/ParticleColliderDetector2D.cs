using Engine.Objects;

namespace Engine.Input.Detectors;

/// <summary>Detects what the particles of an effect hit.</summary>
public sealed class ParticleColliderDetector2D : BaseColliderDetector2D
{
    /// <summary>A particle has reached this object.</summary>
    public void Hit(SceneObject other) => AddDetectedCollider(other.GetBelow<Collider2D>(hidden: false));
}
