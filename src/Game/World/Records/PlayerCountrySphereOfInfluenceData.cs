namespace Game.World.Records;

/// <summary>A player's sphere of influence in one country.</summary>
public sealed class PlayerCountrySphereOfInfluenceData : PlayerSphereOfInfluenceData, IUpgradedRecord, ISavedRecord<PlayerCountrySphereOfInfluenceData>
{
    public string CountryKey { get; set; } = "";
    public List<PlayerSphereOfInfluenceBuildingData> Buildings { get; set; } = [];
    public PlayerUpgradeData? CountSphereOfInfluenceBuildingsUpgrade { get; set; }
    public PlayerUpgradeData? SpreadingSpeedSphereOfInfluenceUpgrade { get; set; }

    public List<PlayerUpgradeData?> GetAllUpgrades() => [CountSphereOfInfluenceBuildingsUpgrade, SpreadingSpeedSphereOfInfluenceUpgrade];

    /// <summary>Nobody follows any more, and nothing that was built is left.</summary>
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
