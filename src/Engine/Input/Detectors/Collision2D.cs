namespace Engine.Input.Detectors;

/// <summary>One contact, from the moment an area was entered until it was left.</summary>
/// <param name="IsSolid">Whether the two collided, or one of them only noticed the other.</param>
public sealed record Collision2D(Collider2D Collider, bool IsSolid)
{
    // Two contacts with the same thing are still two.
    public bool Equals(Collision2D? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}
