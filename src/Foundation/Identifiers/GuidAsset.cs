namespace Foundation.Identifiers;

/// <summary>Something that data and saves know by its key.</summary>
public interface IGuid
{
    string Key { get; }
}

/// <summary>A name tag of the game's data: a country, a building, a tag. Two with the same key are still two.</summary>
public class GuidAsset : IGuid
{
    private string _key;

    public GuidAsset(string key = "") => _key = key;

    public string Key => _key;

    public void SetKey(string key) => _key = key;

    public override string ToString() => _key;
}
