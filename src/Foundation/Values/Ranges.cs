using System.Numerics;
using Foundation.Randoms;

namespace Foundation.Values;

/// <summary>Everything between two numbers.</summary>
public readonly record struct Range2(float Min, float Max)
{
    /// <summary>A number in the range, both ends included.</summary>
    public float RandomRange(IRandomSource random) => random.Float(Min, Max);

    /// <summary>The nearest number in the range; where its ends are swapped, the lower bound decides first.</summary>
    public float Clamp(float value) => value < Min ? Min : value > Max ? Max : value;
}

/// <summary>Everything between two numbers on each axis: a box that something must not leave.</summary>
public readonly record struct Vector3Range2(Range2 X, Range2 Y, Range2 Z)
{
    /// <summary>The nearest point inside.</summary>
    public Vector3 Clamp(Vector3 point) => new(X.Clamp(point.X), Y.Clamp(point.Y), Z.Clamp(point.Z));
}
