using Foundation.Values;

namespace Game.World.Countries;

/// <summary>Finds the pictures and peculiarities of a country.</summary>
public interface ICountriesDataAssetCollection
{
    IReadOnlyList<Picture> DefaultCountryTitleFullImages { get; }

    IReadOnlyList<CountryDataAsset> GetAllCountriesAssets();

    CountryDataAsset? GetCountryAsset(string key);
}
