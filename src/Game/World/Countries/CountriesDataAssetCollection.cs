using Foundation.Values;
using Game.Configuration;
using Game.Influence;

namespace Game.World.Countries;

/// <summary>Finds the pictures and peculiarities of a country.</summary>
public interface ICountriesDataAssetCollection
{
    IReadOnlyList<Picture> DefaultCountryTitleFullImages { get; }

    /// <summary>The names of countries that are good to begin with.</summary>
    IReadOnlyList<string> StarredCountries { get; }

    IReadOnlyList<CountryDataAsset> GetAllCountriesAssets();

    CountryDataAsset? GetCountryAsset(string key);
}

/// <inheritdoc cref="ICountriesDataAssetCollection"/>
public sealed class CountriesDataAssetCollection : BaseShippedAssets<CountriesAssets>, ICountriesDataAssetCollection
{
    private Dictionary<string, CountryDataAsset>? _byKey;

    public IReadOnlyList<Picture> DefaultCountryTitleFullImages => Data.DefaultCountryTitleFullImages;

    public IReadOnlyList<string> StarredCountries => Data.StarredCountries;

    protected override string FileName => "Countries.json";

    public IReadOnlyList<CountryDataAsset> GetAllCountriesAssets() => Data.Countries;

    public CountryDataAsset? GetCountryAsset(string key)
    {
        _byKey ??= Data.Countries.DistinctBy(country => country.Key).ToDictionary(country => country.Key);
        return _byKey.GetValueOrDefault(key);
    }
}

/// <summary>What the file of country pictures holds.</summary>
public sealed class CountriesAssets
{
    public List<CountryDataAsset> Countries { get; set; } = [];

    /// <summary>Large pictures for countries without one of their own.</summary>
    public List<Picture> DefaultCountryTitleFullImages { get; set; } = [];

    /// <inheritdoc cref="ICountriesDataAssetCollection.StarredCountries"/>
    public List<string> StarredCountries { get; set; } = [];
}

/// <summary>The pictures of a country, and its own industries.</summary>
public sealed class CountryDataAsset
{
    public string Key { get; set; } = "";
    public List<string> Tags { get; set; } = [];
    public Picture? Flag { get; set; }
    public Picture? CountryTitleFullImage { get; set; }

    /// <summary>Where a low strip cut out of the large picture has its middle: a share of the picture's height, from its top.</summary>
    public float CountryTitleStripMiddle { get; set; } = 0.5f;

    public Picture? CountryWorldMapImage { get; set; }
    public CountryArmyDataPreset? DefaultArmyPreset { get; set; }
    public CountryBuildingsDataPreset? OwnerBuildingsPreset { get; set; }
    public CountryBuildingsDataPreset? ColonizedBuildingsPreset { get; set; }
    public List<CountryOverrideIndustryData> OverrideIndustries { get; set; } = [];
    public CountryOverrideArmiesData? OverrideArmies { get; set; }
    public List<CountryOverrideWorldEventData> OverrideWorldEvents { get; set; } = [];
    public List<CountrySphereOfInfluenceSpriteData> SpheresOfInfluencesFullImages { get; set; } = [];
    public Picture? MilitaryBaseFullImage { get; set; }
    public Picture? ScienceCenterFullImage { get; set; }
    public Picture? TradingCenterFullImage { get; set; }
    public Picture? BankFullImage { get; set; }
    public Picture? AirDefenceBaseFullImage { get; set; }
    public Picture? RocketSystemBaseFullImage { get; set; }
    public Picture? SubmarinesBaseFullImage { get; set; }
}

/// <summary>The industry that makes a resource in one country: its own name and picture.</summary>
public sealed class CountryOverrideIndustryData
{
    /// <summary>A key such as "steel_industry"; the text stands under it.</summary>
    public string IndustryName { get; set; } = "";

    public string ResourceKey { get; set; } = "";
    public Picture? IndustryImage { get; set; }
}

/// <summary>How the armies of one country look.</summary>
public sealed class CountryOverrideArmiesData
{
    public List<CountryOverrideArmyData> Armies { get; set; } = [];
}

/// <summary>How the units of an army look in one country.</summary>
public sealed class CountryOverrideArmyData
{
    public string ArmyKey { get; set; } = "";
    public List<CountryOverrideArmyUnitData> Units { get; set; } = [];
}

/// <summary>How a kind of unit looks in one country.</summary>
public sealed class CountryOverrideArmyUnitData
{
    public string ArmyUnitKey { get; set; } = "";
    public Picture? ArmyUnitImage { get; set; }
}

/// <summary>A request for money that only one country makes.</summary>
public sealed class CountryOverrideWorldEventData
{
    public string EventName { get; set; } = "";
    public string EventDescription { get; set; } = "";
    public Picture? EventImage { get; set; }
}

/// <summary>How a country looks under one kind of influence.</summary>
public sealed class CountrySphereOfInfluenceSpriteData
{
    public SphereOfInfluenceType SphereOfInfluenceType { get; set; }
    public Picture? Sprite { get; set; }
}
