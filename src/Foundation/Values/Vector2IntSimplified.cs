using Foundation.Randoms;

namespace Foundation.Values;

/// <summary>A pair of whole numbers, or a range from X up to Y, as saves and data hold it.</summary>
public readonly record struct Vector2IntSimplified(int X, int Y)
{
    /// <summary>A number from X to the one before Y.</summary>
    public int GetRandomRangeValue(IRandomSource random) => random.Int(X, Y);
}
