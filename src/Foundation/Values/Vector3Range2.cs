using System.Numerics;

namespace Foundation.Values;

/// <summary>Everything between two numbers on each axis: a box that something must not leave.</summary>
public readonly record struct Vector3Range2(Range2 X, Range2 Y, Range2 Z)
{
    /// <summary>The nearest point inside.</summary>
    public Vector3 Clamp(Vector3 point) => new(X.Clamp(point.X), Y.Clamp(point.Y), Z.Clamp(point.Z));
}
