using Foundation.Values;
using Game.Configuration;

namespace Game.World.Countries;

/// <inheritdoc cref="ICountriesDataAssetCollection"/>
public sealed class CountriesDataAssetCollection : BaseShippedAssets<CountriesAssets>, ICountriesDataAssetCollection
{
    private Dictionary<string, CountryDataAsset>? _byKey;

    public IReadOnlyList<Picture> DefaultCountryTitleFullImages => Data.DefaultCountryTitleFullImages;

    protected override string FileName => "Countries.json";

    public IReadOnlyList<CountryDataAsset> GetAllCountriesAssets() => Data.Countries;

    public CountryDataAsset? GetCountryAsset(string key)
    {
        _byKey ??= Data.Countries.DistinctBy(country => country.Key).ToDictionary(country => country.Key);
        return _byKey.GetValueOrDefault(key);
    }
}
