namespace Engine.Input.Detectors;

/// <summary>Remembers which areas it has detected, each once, in the order in which they came. Switched off, it forgets them.</summary>
public abstract class BaseColliderDetector2D : BaseDetector
{
    private readonly List<Collider2D> _detectedColliders = [];

    public event Action<Collider2D>? OnDetectedCollider;
    public event Action<Collider2D>? OnRemovedDetectedCollider;
    public event Action<List<Collider2D>>? OnUpdatedDetectedColliders;
    public event Action<List<Collider2D>>? OnClearedDetectedCollider;

    /// <summary>One bit for each layer whose objects count.</summary>
    public int TargetLayersMasks { get; set; } = ~0;

    public List<Collider2D> DetectedColliders => _detectedColliders;

    public override void Detect() => Detect(new ColliderDetectedData
    {
        Collider = _detectedColliders.LastOrDefault(),
        Colliders = [.. _detectedColliders],
    });

    public void AddDetectedCollider(Collider2D? collider)
    {
        if (collider == null || !IsTargetLayerMask(collider.Layer) || _detectedColliders.Contains(collider))
            return;

        _detectedColliders.Add(collider);
        OnDetectedCollider?.Invoke(collider);
        Detect();
        OnUpdatedDetectedColliders?.Invoke(_detectedColliders);
    }

    public virtual void RemoveDetectedCollider(Collider2D? collider)
    {
        if (collider == null || !IsTargetLayerMask(collider.Layer) || !_detectedColliders.Remove(collider))
            return;

        OnRemovedDetectedCollider?.Invoke(collider);
        OnUpdatedDetectedColliders?.Invoke(_detectedColliders);
    }

    protected virtual bool IsTargetLayerMask(int layer) => (TargetLayersMasks & (1 << layer)) != 0;

    protected override void WhenEnabled() => ClearDetectedColliders();

    protected override void WhenDisabled() => ClearDetectedColliders();

    private void ClearDetectedColliders()
    {
        List<Collider2D> cleared = [.. _detectedColliders];
        _detectedColliders.Clear();
        OnClearedDetectedCollider?.Invoke(cleared);
        OnUpdatedDetectedColliders?.Invoke(_detectedColliders);
    }
}
