namespace Engine.Input.Detectors;

/// <summary>Detects what enters its area, and forgets it when it leaves.</summary>
public sealed class ColliderTriggerEnterDetector2D : BaseColliderDetector2D, ICollisionListener
{
    void ICollisionListener.Entered(Collision2D collision)
    {
        if (!collision.IsSolid)
            AddDetectedCollider(collision.Collider);
    }

    void ICollisionListener.Left(Collision2D collision) => RemoveDetectedCollider(collision.Collider);
}
