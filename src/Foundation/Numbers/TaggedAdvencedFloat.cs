using Foundation.Identifiers;

namespace Foundation.Numbers;

/// <summary>A modified number that says by its tags what it stands for.</summary>
public interface ITaggedAdvencedFloat : IAdvancedFloat
{
    List<string> Tags { get; }
}

/// <inheritdoc cref="ITaggedAdvencedFloat"/>
public sealed class TaggedAdvencedFloat : AdvancedFloat, ITaggedAdvencedFloat
{
    public TaggedAdvencedFloat() { }

    public TaggedAdvencedFloat(float initialValue, bool addModificatorOnceOnly) : base(initialValue, addModificatorOnceOnly) { }

    public GuidAssetList Tags { get; init; } = new();

    List<string> ITaggedAdvencedFloat.Tags => [.. Tags.GetGuidsKeys()];
}
