namespace Foundation.Numbers;

/// <summary>A plain number that says by its tags what it stands for, such as the range of a missile.</summary>
public interface ITaggetFloatField
{
    IReadOnlyList<string>? Tags { get; }
    float Value { get; }
}
