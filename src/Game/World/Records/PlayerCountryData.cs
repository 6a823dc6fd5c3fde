using Game.Economy.Resources;
using Game.Progress.SkillTree;
using Newtonsoft.Json;

namespace Game.World.Records;

/// <summary>A country as the saved world knows it: its owner, and what is in it.</summary>
public sealed class PlayerCountryData : ISavedRecord<PlayerCountryData>
{
    /// <summary>Also its name on the map.</summary>
    public string Key { get; set; } = "";

    public int CurrentPopulation { get; set; }
    public PlayerArmiesData Armies { get; set; } = new();
    public List<PlayerBuildingData> Buildings { get; set; } = [];
    public PlayerGameStrategicResourcesData StrategicResources { get; set; } = new();

    /// <summary>Null until its resources are for sale.</summary>
    public PlayerResourceTradeData? ResourceTradeData { get; set; }

    public PlayerCountrySpheresOfInfluenceData SpheresOfInfluence { get; set; } = new();
    public PlayerCountryMedicineData? Medicine { get; set; }
    public PlayerProductionsData? Productions { get; set; }
    public PlayerScienceData? Science { get; set; }
    public SkillTreeSaveData SkillTree { get; set; } = new();
    public PlayerMilitaryData? Military { get; set; }

    /// <summary>
    /// How much faster or slower than usual a computer player arms. Saved, or else the world would fall asleep whenever it is loaded.
    /// </summary>
    public float Momentum { get; set; } = 1;

    /// <summary>Null only while a world is being made.</summary>
    public string? CurrentOwnerPlayerKey { get; set; }

    /// <summary>Always the country's own key. Its owner is <see cref="CurrentOwnerPlayerKey"/>.</summary>
    public string CurrentOwnerCountryKey { get; set; } = "";

    /// <summary>The player whose home this is.</summary>
    public string? BaseOwnerPlayerKey { get; set; }

    [JsonIgnore]
    public PlayerCountryData? CurrentOwnerCountry { get; private set; }

    public PlayerGameStrategicResourceData? GetStrategicResource(string key) => StrategicResources.GetStrategicResource(key);

    public PlayerGameStrategicResourceData? GetStartStrategicResource(string key) => StrategicResources.GetStartStrategicResource(key);

    public void AddStrategicResource(PlayerGameStrategicResourceData resource) => StrategicResources.AddStrategicResource(resource);

    public List<PlayerBuildingData> GetAllCountryBuildings() => [.. Buildings];

    /// <returns>Empty for a player who doesn't own the country now.</returns>
    public List<PlayerBuildingData> GetAllCountryOwnerBuildings(string? ownerPlayerKey) =>
        ownerPlayerKey == CurrentOwnerPlayerKey ? GetAllCountryBuildings() : [];

    /// <inheritdoc cref="GetAllCountryOwnerBuildings"/>
    public PlayerBuildingData? GetCountryBuilding(string buildingKey, string? ownerPlayerKey) =>
        ownerPlayerKey == CurrentOwnerPlayerKey ? Buildings.Find(building => building.Key == buildingKey) : null;

    public void DestroyCountryBuilding(string buildingKey, string? ownerPlayerKey)
    {
        if (ownerPlayerKey == CurrentOwnerPlayerKey)
            Buildings.RemoveAll(building => building.Key == buildingKey);
    }

    public void DestroyAllCountryOwnerBuildings(string? ownerPlayerKey)
    {
        if (ownerPlayerKey == CurrentOwnerPlayerKey)
            Buildings.Clear();
    }

    public PlayerResourceTradeData? GetResourceTradeDatas() => ResourceTradeData;

    public void SetResourceTradeDatas(PlayerResourceTradeData trade) => ResourceTradeData = trade;

    public void SetOwnerCountry(PlayerCountryData country)
    {
        CurrentOwnerCountry = country;
        CurrentOwnerCountryKey = country.Key;
    }

    public PlayerCountryData Copy()
    {
        var copy = (PlayerCountryData)MemberwiseClone();
        copy.Armies = Armies.Copy();
        copy.Buildings = Buildings.CopyAll();
        copy.StrategicResources = StrategicResources.Copy();
        copy.ResourceTradeData = ResourceTradeData?.Copy();
        copy.SpheresOfInfluence = SpheresOfInfluence.Copy();
        copy.Medicine = Medicine?.Copy();
        copy.Productions = Productions?.Copy();
        copy.Science = Science?.Copy();
        copy.SkillTree = SkillTree.Copy();
        copy.Military = Military?.Copy();
        copy.CurrentOwnerCountry = null;
        return copy;
    }
}

/// <summary>A building that stands in a country.</summary>
public sealed class PlayerBuildingData : ISavedRecord<PlayerBuildingData>
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }

    public PlayerBuildingData Copy() => (PlayerBuildingData)MemberwiseClone();
}

/// <summary>How far the science of a country has come.</summary>
public sealed class PlayerScienceData : ISavedRecord<PlayerScienceData>
{
    public string Key { get; set; } = "";
    public string CountryOwnerKey { get; set; } = "";
    public PlayerUpgradeData? ScienceUpgrade { get; set; }

    public PlayerScienceData Copy()
    {
        var copy = (PlayerScienceData)MemberwiseClone();
        copy.ScienceUpgrade = ScienceUpgrade?.Copy();
        return copy;
    }
}

/// <summary>How far the military of a country has come.</summary>
public sealed class PlayerMilitaryData : IUpgradedRecord, ISavedRecord<PlayerMilitaryData>
{
    public string Key { get; set; } = "";
    public string CountryOwnerKey { get; set; } = "";
    public PlayerUpgradeData? MilitaryUpgrade { get; set; }
    public PlayerUpgradeData? LogisticUpgrade { get; set; }

    public List<PlayerUpgradeData?> GetAllUpgrades() => [MilitaryUpgrade, LogisticUpgrade];

    public PlayerMilitaryData Copy()
    {
        var copy = (PlayerMilitaryData)MemberwiseClone();
        copy.MilitaryUpgrade = MilitaryUpgrade?.Copy();
        copy.LogisticUpgrade = LogisticUpgrade?.Copy();
        return copy;
    }
}
