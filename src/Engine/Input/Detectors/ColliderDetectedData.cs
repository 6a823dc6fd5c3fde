namespace Engine.Input.Detectors;

/// <summary>What lay in an area when something was detected there.</summary>
public class ColliderDetectedData : DetectedData
{
    public List<Collider2D> Colliders { get; set; } = [];
}
