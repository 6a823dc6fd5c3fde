namespace Foundation.Numbers;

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
