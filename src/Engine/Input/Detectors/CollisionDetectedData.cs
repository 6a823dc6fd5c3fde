namespace Engine.Input.Detectors;

/// <summary>What an object touched when something was detected.</summary>
public class CollisionDetectedData : DetectedData
{
    public Collision2D? Collision { get; set; }

    public List<Collision2D> Collisions { get; set; } = [];
}
