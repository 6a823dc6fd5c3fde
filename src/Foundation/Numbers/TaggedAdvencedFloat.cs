using Foundation.Identifiers;

namespace Foundation.Numbers;

/// <inheritdoc cref="ITaggedAdvencedFloat"/>
public sealed class TaggedAdvencedFloat : AdvancedFloat, ITaggedAdvencedFloat
{
    public TaggedAdvencedFloat() { }

    public TaggedAdvencedFloat(float initialValue, bool addModificatorOnceOnly) : base(initialValue, addModificatorOnceOnly) { }

    public GuidAssetList Tags { get; init; } = new();

    List<string> ITaggedAdvencedFloat.Tags => [.. Tags.GetGuidsKeys()];
}
