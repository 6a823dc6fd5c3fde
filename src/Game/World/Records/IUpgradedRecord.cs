namespace Game.World.Records;

/// <summary>A saved record that has upgrade tracks of its own.</summary>
public interface IUpgradedRecord
{
    /// <summary>Always in the same order; a track that nobody has needed yet is null.</summary>
    List<PlayerUpgradeData?> GetAllUpgrades();
}
