namespace Game.World.Records;

/// <summary>How far an upgrade track has been raised.</summary>
public sealed class PlayerUpgradeData : ISavedRecord<PlayerUpgradeData>
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }

    public PlayerUpgradeData Copy() => (PlayerUpgradeData)MemberwiseClone();
}

/// <summary>A saved record that has upgrade tracks of its own.</summary>
public interface IUpgradedRecord
{
    /// <summary>Always in the same order; null for a track that was never raised.</summary>
    List<PlayerUpgradeData?> GetAllUpgrades();
}

/// <summary>Finds the upgrade tracks of saved records by their keys.</summary>
public static class UpgradedRecords
{
    public static PlayerUpgradeData? GetUpgrade(this IUpgradedRecord record, string upgradeKey) =>
        record.GetAllUpgrades().Find(upgrade => upgrade?.Key == upgradeKey);
}
