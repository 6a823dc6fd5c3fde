namespace Engine.Input.Detectors;

/// <summary>All areas that are switched on, so that they find each other.</summary>
public sealed class Colliders
{
    internal List<Collider2D> Active { get; } = [];
}
