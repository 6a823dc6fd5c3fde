namespace Game.World.Records;

/// <summary>The industries of a country.</summary>
public sealed class PlayerProductionsData : ISavedRecord<PlayerProductionsData>
{
    public List<PlayerProductionBuildingData> Buildings { get; set; } = [];

    public PlayerProductionsData Copy() => new() { Buildings = Buildings.CopyAll() };
}

/// <summary>A factory of a country, built or still to be built.</summary>
public sealed class PlayerProductionBuildingData : IUpgradedRecord, ISavedRecord<PlayerProductionBuildingData>
{
    public string Key { get; set; } = "";
    public string ResourceKey { get; set; } = "";
    public bool IsBuilded { get; set; }
    public PlayerUpgradeData? IncomePerSecondUpgrade { get; set; }
    public PlayerUpgradeData? CapacityIncomeUpgrade { get; set; }
    public PlayerUpgradeData? SpeedIncomeUpgrade { get; set; }

    /// <summary>Seconds since the last income.</summary>
    public float CurrentIncomeTime { get; set; }

    public List<PlayerUpgradeData?> GetAllUpgrades() => [IncomePerSecondUpgrade, CapacityIncomeUpgrade, SpeedIncomeUpgrade];

    public PlayerProductionBuildingData Copy()
    {
        var copy = (PlayerProductionBuildingData)MemberwiseClone();
        copy.IncomePerSecondUpgrade = IncomePerSecondUpgrade?.Copy();
        copy.CapacityIncomeUpgrade = CapacityIncomeUpgrade?.Copy();
        copy.SpeedIncomeUpgrade = SpeedIncomeUpgrade?.Copy();
        return copy;
    }
}
