namespace Game.World.Records;

/// <summary>Finds the upgrade tracks of saved records by their keys.</summary>
public static class UpgradedRecords
{
    public static PlayerUpgradeData? GetUpgrade(this IUpgradedRecord record, string upgradeKey) =>
        record.GetAllUpgrades().Find(upgrade => upgrade?.Key == upgradeKey);
}
