using Foundation.Values;

namespace Game.World.Countries;

/// <summary>What the file of country pictures holds.</summary>
public sealed class CountriesAssets
{
    public List<CountryDataAsset> Countries { get; set; } = [];

    /// <summary>Large pictures for countries without one of their own.</summary>
    public List<Picture> DefaultCountryTitleFullImages { get; set; } = [];
}
