namespace Foundation.Identifiers;

/// <summary>The tags by which pools, modifiers and data are found.</summary>
public sealed class GuidAssetList : BaseGuidAssetList<GuidAsset>
{
    public GuidAssetList() { }

    /// <inheritdoc/>
    public GuidAssetList(List<GuidAsset> guids) : base(guids) { }
}
