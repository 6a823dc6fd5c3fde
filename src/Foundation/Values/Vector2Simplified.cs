using System.Numerics;
using Foundation.Randoms;

namespace Foundation.Values;

/// <summary>A place on the map, or a range from X to Y, as saves and data hold it.</summary>
public readonly record struct Vector2Simplified(float X, float Y)
{
    public Vector2Simplified(Vector2 vector) : this(vector.X, vector.Y) { }

    public Vector2 GetVector2() => new(X, Y);

    /// <summary>A number from X to Y, both included.</summary>
    public float GetRandomRangeValue(IRandomSource random) => random.Float(X, Y);
}
