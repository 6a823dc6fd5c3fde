namespace Engine.Input.Detectors;

/// <summary>Detects what stays in its area from one frame to the next.</summary>
public sealed class ColliderTriggerStayDetector2D : BaseColliderDetector2D, ICollisionListener
{
    void ICollisionListener.Stayed(Collision2D collision)
    {
        if (!collision.IsSolid)
            AddDetectedCollider(collision.Collider);
    }

    void ICollisionListener.Left(Collision2D collision) => RemoveDetectedCollider(collision.Collider);
}
