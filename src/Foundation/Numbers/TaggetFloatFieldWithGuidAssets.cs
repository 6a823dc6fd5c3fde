using Foundation.Identifiers;

namespace Foundation.Numbers;

/// <summary>A tagged plain number as the game's data describes it.</summary>
public sealed class TaggetFloatFieldWithGuidAssets : BaseTaggetFloatField
{
    public GuidAssetList Tags { get; set; } = new();

    protected override IReadOnlyList<string> TagKeys => [.. Tags.GetGuidsKeys()];
}
