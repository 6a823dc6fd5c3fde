using Foundation.Values;
using Game.ComputerPlayers;
using Game.Economy.Resources;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <summary>What is known about a country before a game begins.</summary>
public interface ICountryInfo
{
    string Key { get; }

    /// <summary>As the map names the country.</summary>
    string Name { get; }

    IReadOnlyList<string> Tags { get; }
    string Description { get; }
    Picture? Flag { get; }
    Picture? CountryTitleFullImage { get; }

    Picture? CountryWorldMapImage { get; }
    int Population { get; }
    float ActionPointsPerTurn { get; }
    AIBehaviourTemplate AIBehaviourTemplate { get; }
    IReadOnlyList<string> Leaders { get; }
    IReadOnlyList<string> Labels { get; }
    float TotalAreaKm2 { get; }
    string WelcomeTitleText { get; }
    IReadOnlyList<CountrySphereOfInfluenceSpriteData> SpheresOfInfluencesFullImages { get; }
    Picture? MilitaryBaseFullImage { get; }
    Picture? ScienceCenterFullImage { get; }
    Picture? TradingCenterFullImage { get; }
    Picture? BankFullImage { get; }
    Picture? AirDefenceBaseFullImage { get; }
    Picture? RocketSystemBaseFullImage { get; }
    Picture? SubmarinesBaseFullImage { get; }
}

/// <summary>A country of the catalogue, with its start values and its own texts and pictures.</summary>
public interface ICountrySettingsData : ICountryInfo
{
    CountryArmyDataPreset? DefaultArmyPreset { get; }
    CountryBuildingsDataPreset? OwnerBuildingsPreset { get; }
    CountryBuildingsDataPreset? ColonizedBuildingsPreset { get; }
    CountryGameStrategyResourcesDataPreset StrategicResourcesPresset { get; }
    IReadOnlyList<CountryOverrideIndustryData> OverrideIndustries { get; }
    CountryOverrideArmiesData? OverrideArmies { get; }
    IReadOnlyList<CountryOverrideWorldEventData> OverrideWorldEvents { get; }

    /// <summary>Just enough of the country for a list to choose from: key, name and flag.</summary>
    ICountrySettingsData Clone();
}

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

/// <summary>The resources that a country is known for.</summary>
public sealed class CountryGameStrategyResourcesDataPreset
{
    public List<GameStrategicResourcePressetData> Resources { get; set; } = [];
}

/// <summary>The armies that a country starts with.</summary>
public sealed class CountryArmyDataPreset
{
    public List<ArmyDataPreset> Armies { get; set; } = [];
}

/// <summary>An army that a country starts with.</summary>
public sealed class ArmyDataPreset
{
    public string Key { get; set; } = "";
    public List<ArmyUnitDataPreset> ArmyUnits { get; set; } = [];
    public int Count { get; set; }

    /// <summary>The count is drawn, from <see cref="MinCount"/> on.</summary>
    public bool IsRandomRangeCount { get; set; }

    public int MinCount { get; set; }
}

/// <summary>How many units of a kind a country starts with.</summary>
public sealed class ArmyUnitDataPreset
{
    public string Key { get; set; } = "";
    public int Count { get; set; }

    /// <summary>The count is drawn, from <see cref="MinCount"/> on.</summary>
    public bool IsRandomRangeCount { get; set; }

    public int MinCount { get; set; }
}

/// <summary>The buildings that a country starts with.</summary>
public sealed class CountryBuildingsDataPreset
{
    public List<BuildingDataPreset> Buildings { get; set; } = [];
}

/// <summary>A building and the level it starts with.</summary>
public sealed class BuildingDataPreset
{
    public string Key { get; set; } = "";
    public int Level { get; set; }
}
