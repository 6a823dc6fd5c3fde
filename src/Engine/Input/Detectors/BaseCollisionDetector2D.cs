namespace Engine.Input.Detectors;

/// <summary>Remembers the collisions of its object.</summary>
public abstract class BaseCollisionDetector2D : BaseColliderDetector2D
{
    private readonly List<Collision2D> _detectedCollisions = [];

    public override void Detect() => Detect(new CollisionDetectedData
    {
        Collision = _detectedCollisions.LastOrDefault(),
        Collider = _detectedCollisions.LastOrDefault()?.Collider,
        Collisions = [.. _detectedCollisions],
    });

    public void AddDetectedCollision(Collision2D? collision)
    {
        if (collision == null || !IsTargetLayerMask(collision.Collider.Layer) || _detectedCollisions.Contains(collision))
            return;

        _detectedCollisions.Add(collision);
        AddDetectedCollider(collision.Collider);
    }

    public virtual void RemoveDetectedCollision(Collision2D? collision)
    {
        if (collision != null && IsTargetLayerMask(collision.Collider.Layer) && _detectedCollisions.Remove(collision))
            RemoveDetectedCollider(collision.Collider);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        OnClearedDetectedCollider += Forget;
    }

    protected override void WhenDestroyed()
    {
        OnClearedDetectedCollider -= Forget;
        base.WhenDestroyed();
    }

    private void Forget(List<Collider2D> cleared) => _detectedCollisions.Clear();
}
