namespace Engine.Input.Detectors;

/// <summary>Detects what goes on touching its object.</summary>
public sealed class CollisionStayDetector2D : BaseCollisionDetector2D, ICollisionListener
{
    void ICollisionListener.Stayed(Collision2D collision)
    {
        if (collision.IsSolid)
            AddDetectedCollision(collision);
    }

    void ICollisionListener.Left(Collision2D collision) => RemoveDetectedCollision(collision);
}
