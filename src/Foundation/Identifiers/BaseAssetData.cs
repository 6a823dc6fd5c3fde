namespace Foundation.Identifiers;

/// <summary>The common ground of the records of the game's data.</summary>
public abstract class BaseAssetData : IAssetData
{
    public abstract string Key { get; }
}
