namespace Foundation.Numbers;

/// <summary>A plain number that says by its tags what it stands for, such as the range of a missile.</summary>
public interface ITaggetFloatField
{
    IReadOnlyList<string>? Tags { get; }
    float Value { get; }
}

/// <summary>A plain number whose tags come from wherever its kind keeps them.</summary>
public abstract class BaseTaggetFloatField : ITaggetFloatField
{
    public float Value { get; set; }

    IReadOnlyList<string>? ITaggetFloatField.Tags => TagKeys;

    protected abstract IReadOnlyList<string>? TagKeys { get; }
}

/// <inheritdoc cref="ITaggetFloatField"/>
public sealed class TaggetFloatField : BaseTaggetFloatField
{
    public TaggetFloatField() { }

    /// <summary>The same number, still with the tags of the other one.</summary>
    public TaggetFloatField(ITaggetFloatField other)
    {
        Tags = other.Tags as List<string> ?? [.. other.Tags ?? []];
        Value = other.Value;
    }

    public List<string> Tags { get; set; } = [];

    protected override IReadOnlyList<string> TagKeys => Tags;
}
