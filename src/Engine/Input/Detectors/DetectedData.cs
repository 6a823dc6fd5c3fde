namespace Engine.Input.Detectors;

/// <summary>What a detector saw.</summary>
public class DetectedData
{
    public Collider2D? Collider { get; set; }
}
