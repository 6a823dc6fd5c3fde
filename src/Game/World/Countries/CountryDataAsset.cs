using Foundation.Values;

namespace Game.World.Countries;

/// <summary>The pictures of a country, and what it has that others don't.</summary>
public sealed class CountryDataAsset
{
    public string Key { get; set; } = "";
    public List<string> Tags { get; set; } = [];
    public Picture? Flag { get; set; }
    public Picture? CountryTitleFullImage { get; set; }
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
