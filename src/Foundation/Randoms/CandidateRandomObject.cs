namespace Foundation.Randoms;

/// <summary>Something that can be drawn, and how likely it is beside the others.</summary>
public sealed class CandidateRandomObject<T>(T drawn, float baseChanceValue)
{
    public T Object { get; set; } = drawn;

    /// <summary>Any number from 0 on; the chances of all candidates needn't add up to anything.</summary>
    public float BaseChanceValue { get; set; } = baseChanceValue;
}
