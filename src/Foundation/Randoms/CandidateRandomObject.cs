using System.Numerics;

namespace Foundation.Randoms;

/// <summary>Something that can be drawn, and how likely it is beside the others.</summary>
public sealed class CandidateRandomObject<T>(T drawn, float baseChanceValue, Vector2 betweenChanceValue = default)
{
    /// <summary>A candidate that is as likely as its stretch is long.</summary>
    public CandidateRandomObject(T drawn, Vector2 betweenChanceValue) : this(drawn, betweenChanceValue.Y - betweenChanceValue.X, betweenChanceValue) { }

    public T Object { get; set; } = drawn;

    /// <summary>Any number from 0 on; the chances of all candidates needn't add up to anything.</summary>
    public float BaseChanceValue { get; set; } = baseChanceValue;

    /// <summary>From where to where it reaches when all candidates lie in a row. Every draw lays them out anew.</summary>
    public Vector2 BetweenChanceValue { get; set; } = betweenChanceValue;

    public bool IsContainChanceValue(float value) => BetweenChanceValue.X <= value && value <= BetweenChanceValue.Y;
}
