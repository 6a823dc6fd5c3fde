using Foundation.Values;
using Game.Influence;

namespace Game.World.Records;

/// <summary>The followers in a country, by the kind of influence.</summary>
public sealed class PlayerCountrySpheresOfInfluenceData : ISavedRecord<PlayerCountrySpheresOfInfluenceData>
{
    public List<PlayerCountrySphereOfInfluenceData> Religions { get; set; } = [];
    public List<PlayerCountrySphereOfInfluenceData> Cultures { get; set; } = [];
    public List<PlayerCountrySphereOfInfluenceData> Businesses { get; set; } = [];

    public PlayerCountrySpheresOfInfluenceData Copy() => new()
    {
        Religions = Religions.CopyAll(),
        Cultures = Cultures.CopyAll(),
        Businesses = Businesses.CopyAll(),
    };
}

/// <summary>A player's sphere of influence.</summary>
public class PlayerSphereOfInfluenceData : SphereOfInfluenceData;

/// <summary>A player's sphere of influence in one country.</summary>
public sealed class PlayerCountrySphereOfInfluenceData
    : PlayerSphereOfInfluenceData, IUpgradedRecord, ISavedRecord<PlayerCountrySphereOfInfluenceData>
{
    public string CountryKey { get; set; } = "";
    public List<PlayerSphereOfInfluenceBuildingData> Buildings { get; set; } = [];
    public PlayerUpgradeData? CountSphereOfInfluenceBuildingsUpgrade { get; set; }
    public PlayerUpgradeData? SpreadingSpeedSphereOfInfluenceUpgrade { get; set; }

    public List<PlayerUpgradeData?> GetAllUpgrades() => [CountSphereOfInfluenceBuildingsUpgrade, SpreadingSpeedSphereOfInfluenceUpgrade];

    /// <summary>Removes all followers and all that was built.</summary>
    public void ResetToDefault()
    {
        Buildings = [];
        CountFollowers = 0;
        foreach (var upgrade in GetAllUpgrades())
            upgrade?.CurrentUpgradeLevel = 0;
    }

    public PlayerCountrySphereOfInfluenceData Copy()
    {
        var copy = (PlayerCountrySphereOfInfluenceData)MemberwiseClone();
        copy.Buildings = Buildings.CopyAll();
        copy.CountSphereOfInfluenceBuildingsUpgrade = CountSphereOfInfluenceBuildingsUpgrade?.Copy();
        copy.SpreadingSpeedSphereOfInfluenceUpgrade = SpreadingSpeedSphereOfInfluenceUpgrade?.Copy();
        return copy;
    }
}

/// <inheritdoc cref="ISphereOfInfluenceBuildingData"/>
public sealed class PlayerSphereOfInfluenceBuildingData : ISphereOfInfluenceBuildingData, ISavedRecord<PlayerSphereOfInfluenceBuildingData>
{
    public Vector2Simplified Position { get; set; }

    public PlayerSphereOfInfluenceBuildingData Copy() => (PlayerSphereOfInfluenceBuildingData)MemberwiseClone();
}
