namespace Engine.Input.Detectors;

/// <summary>Detects what collides with its object, until they part.</summary>
public sealed class CollisionEnterDetector2D : BaseCollisionDetector2D, ICollisionListener
{
    void ICollisionListener.Entered(Collision2D collision)
    {
        if (collision.IsSolid)
            AddDetectedCollision(collision);
    }

    void ICollisionListener.Left(Collision2D collision) => RemoveDetectedCollision(collision);
}
