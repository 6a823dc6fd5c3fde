using Foundation.Values;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <inheritdoc cref="ICountrySettingsData"/>
public sealed class CountrySettingsData : ICountrySettingsData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public List<string> Tags { get; set; } = [];
    public int Population { get; set; }
    public float ActionPointsPerTurn { get; set; }
    public AIBehaviourTemplate AIBehaviourTemplate { get; set; }
    public List<string> Leaders { get; set; } = [];
    public List<string> Labels { get; set; } = [];
    public CountryGameStrategyResourcesDataPreset StrategicResourcesPresset { get; set; } = new();
    public float TotalAreaKm2 { get; set; }
    public string WelcomeTitleText { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public CountryDataAsset Asset { get; set; } = new();

    [JsonIgnore]
    public Picture? Flag { get; set; }

    [JsonIgnore]
    public Picture? CountryTitleFullImage { get; set; }

    [JsonIgnore]
    public Picture? CountryWorldMapImage => Asset.CountryWorldMapImage;

    [JsonIgnore]
    public CountryArmyDataPreset? DefaultArmyPreset => Asset.DefaultArmyPreset;

    [JsonIgnore]
    public CountryBuildingsDataPreset? OwnerBuildingsPreset => Asset.OwnerBuildingsPreset;

    [JsonIgnore]
    public CountryBuildingsDataPreset? ColonizedBuildingsPreset => Asset.ColonizedBuildingsPreset;

    [JsonIgnore]
    public IReadOnlyList<CountryOverrideIndustryData> OverrideIndustries => Asset.OverrideIndustries;

    [JsonIgnore]
    public CountryOverrideArmiesData? OverrideArmies => Asset.OverrideArmies;

    [JsonIgnore]
    public IReadOnlyList<CountryOverrideWorldEventData> OverrideWorldEvents => Asset.OverrideWorldEvents;

    [JsonIgnore]
    public IReadOnlyList<CountrySphereOfInfluenceSpriteData> SpheresOfInfluencesFullImages => Asset.SpheresOfInfluencesFullImages;

    [JsonIgnore]
    public Picture? MilitaryBaseFullImage => Asset.MilitaryBaseFullImage;

    [JsonIgnore]
    public Picture? ScienceCenterFullImage => Asset.ScienceCenterFullImage;

    [JsonIgnore]
    public Picture? TradingCenterFullImage => Asset.TradingCenterFullImage;

    [JsonIgnore]
    public Picture? BankFullImage => Asset.BankFullImage;

    [JsonIgnore]
    public Picture? AirDefenceBaseFullImage => Asset.AirDefenceBaseFullImage;

    [JsonIgnore]
    public Picture? RocketSystemBaseFullImage => Asset.RocketSystemBaseFullImage;

    [JsonIgnore]
    public Picture? SubmarinesBaseFullImage => Asset.SubmarinesBaseFullImage;

    IReadOnlyList<string> ICountryInfo.Tags => Tags;
    IReadOnlyList<string> ICountryInfo.Leaders => Leaders;
    IReadOnlyList<string> ICountryInfo.Labels => Labels;

    public ICountrySettingsData Clone() => new CountrySettingsData { Key = Key, Name = Name, Flag = Flag };
}
