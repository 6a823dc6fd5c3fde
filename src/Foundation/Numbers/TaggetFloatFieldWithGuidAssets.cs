using Foundation.Identifiers;

namespace Foundation.Numbers;

/// <summary>A tagged plain number as the game's data describes it.</summary>
public sealed class TaggetFloatFieldWithGuidAssets : ITaggetFloatField
{
    public GuidAssetList Tags { get; set; } = new();
    public float Value { get; set; }

    IReadOnlyList<string> ITaggetFloatField.Tags => [.. Tags.GetGuidsKeys()];
}
