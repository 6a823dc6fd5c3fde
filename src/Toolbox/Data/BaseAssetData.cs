namespace Toolbox.Data;

/// <summary>One record of the game's data, found by its key.</summary>
public interface IAssetData
{
    string Key { get; }
}

/// <summary>The common ground of the records of the game's data.</summary>
public abstract class BaseAssetData : IAssetData
{
    public abstract string Key { get; }
}

/// <summary>All records of one kind, in the order of the data.</summary>
public abstract class BaseDataAssetsCollection<T>(IEnumerable<T> allAssets) where T : BaseAssetData
{
    private readonly List<T> _allAssets = [.. allAssets];

    /// <summary>A list of its own for each caller.</summary>
    public virtual List<T>? GetAllAssets() => [.. _allAssets];

    /// <summary>The first record with exactly this key, or none.</summary>
    public virtual T? GetAsset(string key) => GetAllAssets()?.Find(asset => asset.Key == key);
}

/// <summary>Names the upgrades of a building in a collection of data.</summary>
public sealed class BuildingsUpgradesAssetData(string key) : BaseAssetData
{
    public override string Key => key;
}
