using Foundation.Values;

namespace Game.Configuration;

/// <summary>Knows the picture of everything that data names.</summary>
public interface IGamePictures
{
    /// <returns>Null when there is no such picture.</returns>
    Picture? Find(string key);

    /// <summary>The picture of the key, or else the common one of its kind. Never empty.</summary>
    Picture Get(string key, string kind);
}

/// <inheritdoc cref="IGamePictures"/>
public sealed class GamePictures : BaseShippedAssets<Dictionary<string, Picture>>, IGamePictures
{
    protected override string FileName => "Pictures.json";

    public Picture? Find(string key) => Data.GetValueOrDefault(key);

    public Picture Get(string key, string kind) =>
        Find(key) ?? Find($"default_{kind}") ?? Find("default") ?? new Picture(key);
}
