namespace Game.World.Records;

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
