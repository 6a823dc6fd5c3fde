using Foundation.Values;

namespace Game.Configuration;

/// <summary>Knows the picture of everything that data names.</summary>
public sealed class GamePictures : BaseShippedAssets<Dictionary<string, Picture>>
{
    protected override string FileName => "Pictures.json";

    /// <returns>Null when there is no such picture.</returns>
    public Picture? Find(string key) => Data.GetValueOrDefault(key);

    /// <summary>The picture of the key, or else the common one of its kind. Never empty.</summary>
    public Picture Get(string key, string kind) =>
        Find(key) ?? Find($"default_{kind}") ?? Find("default") ?? new Picture(key);
}
