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

/// <summary>A pair of whole numbers, or a range from X up to Y, as saves and data hold it.</summary>
public readonly record struct Vector2IntSimplified(int X, int Y)
{
    /// <summary>A number from X to the one before Y.</summary>
    public int GetRandomRangeValue(IRandomSource random) => random.Int(X, Y);
}

/// <summary>Reads a pair of whole numbers as a range or as the sides of a rectangle.</summary>
public static class VectorExtensions
{
    public static int Min(this Vector2IntSimplified range) => range.X;

    public static int Max(this Vector2IntSimplified range) => range.Y;

    /// <summary>How many fields a grid with these sides has.</summary>
    public static int ToIntNoSqrMagnitude(this Vector2IntSimplified sides) => sides.X * sides.Y;
}
