namespace Foundation.Identifiers;

/// <summary>One record of the game's data, found by its key.</summary>
public interface IAssetData
{
    string Key { get; }
}
