using System.Numerics;
using Engine.Objects;
using Foundation.Services;

namespace Engine.Input;

/// <summary>A round area that others can enter. Two solid ones collide; a trigger only reports the other.</summary>
public sealed partial class Collider2D : Component
{
    private readonly Dictionary<Collider2D, Collision2D> _touched = [];
    private readonly List<Collider2D> _gone = [];
    [Service] private Colliders _colliders;

    /// <summary>In units of its object.</summary>
    public float Radius { get; set; } = 0.5f;

    public bool IsTrigger { get; set; } = true;

    public int Layer => (int)Owner.InputLayer;

    protected override void WhenEnabled() => _colliders.Active.Add(this);

    protected override void WhenDisabled()
    {
        _colliders.Active.Remove(this);
        _touched.Clear();
    }

    protected override void EachFrameLate()
    {
        foreach (var other in _touched.Keys)
            if (!other.IsActive || !Touches(other))
                _gone.Add(other);

        foreach (var other in _gone)
        {
            _touched.Remove(other, out var collision);
            Tell(collision!, static (listener, collision) => listener.Left(collision));
        }

        _gone.Clear();
        for (var i = 0; i < _colliders.Active.Count; i++)
        {
            var other = _colliders.Active[i];
            if (other == this || !Touches(other))
                continue;

            if (_touched.TryGetValue(other, out var collision))
            {
                Tell(collision, static (listener, collision) => listener.Stayed(collision));
                continue;
            }

            _touched[other] = collision = new Collision2D(other, IsSolid: !IsTrigger && !other.IsTrigger);
            Tell(collision, static (listener, collision) => listener.Entered(collision));
        }
    }

    /// <summary>Whether a point of the world lies in the area.</summary>
    internal bool Contains(Vector2 point) =>
        Vector2.Distance(point, new Vector2(Owner.Position.X, Owner.Position.Y)) <= Radius * Owner.Scale.X;

    private bool Touches(Collider2D other)
    {
        var distance = Vector3.Subtract(other.Owner.Position, Owner.Position);
        return new Vector2(distance.X, distance.Y).Length() <= Radius * Owner.Scale.X + other.Radius * other.Owner.Scale.X;
    }

    private void Tell(Collision2D collision, Action<ICollisionListener, Collision2D> tell)
    {
        for (var i = 0; i < Owner.Components.Count; i++)
            if (Owner.Components[i] is ICollisionListener listener && Owner.Components[i].IsActive)
                tell(listener, collision);
    }
}

/// <summary>One contact, from the moment an area was entered until it was left.</summary>
/// <param name="IsSolid">Whether the two collided, or one of them only noticed the other.</param>
public sealed record Collision2D(Collider2D Collider, bool IsSolid)
{
    // Each contact is equal only to itself: the same thing can be touched twice.
    public bool Equals(Collision2D? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

/// <summary>Hears what touches the area on its own object.</summary>
internal interface ICollisionListener
{
    void Entered(Collision2D collision)
    {
    }

    void Stayed(Collision2D collision)
    {
    }

    void Left(Collision2D collision)
    {
    }
}

/// <summary>All areas that are switched on, so that they find each other.</summary>
public sealed class Colliders
{
    internal List<Collider2D> Active { get; } = [];
}
