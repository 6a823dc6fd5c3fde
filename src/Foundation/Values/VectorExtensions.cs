namespace Foundation.Values;

/// <summary>Reads a pair of whole numbers as a range or as the sides of a rectangle.</summary>
public static class VectorExtensions
{
    public static int Min(this Vector2IntSimplified range) => range.X;

    public static int Max(this Vector2IntSimplified range) => range.Y;

    /// <summary>How many fields a grid with these sides has.</summary>
    public static int ToIntNoSqrMagnitude(this Vector2IntSimplified sides) => sides.X * sides.Y;
}
