using Foundation.Values;

namespace Game.Configuration;

/// <inheritdoc cref="IGamePictures"/>
public sealed class GamePictures : BaseShippedAssets<Dictionary<string, Picture>>, IGamePictures
{
    protected override string FileName => "Pictures.json";

    public Picture? Find(string key) => Data.GetValueOrDefault(key);

    public Picture Get(string key, string kind) =>
        Find(key) ?? Find($"default_{kind}") ?? Find("default") ?? new Picture(key);
}
