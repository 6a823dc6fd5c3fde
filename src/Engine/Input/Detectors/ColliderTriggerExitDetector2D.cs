namespace Engine.Input.Detectors;

/// <summary>Detects what leaves its area, and forgets it when it comes back.</summary>
public sealed class ColliderTriggerExitDetector2D : BaseColliderDetector2D, ICollisionListener
{
    void ICollisionListener.Entered(Collision2D collision) => RemoveDetectedCollider(collision.Collider);

    void ICollisionListener.Left(Collision2D collision)
    {
        if (!collision.IsSolid)
            AddDetectedCollider(collision.Collider);
    }
}
