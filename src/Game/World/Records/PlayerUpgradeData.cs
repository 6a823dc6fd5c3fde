namespace Game.World.Records;

/// <summary>How far an upgrade track has been raised.</summary>
public sealed class PlayerUpgradeData : ISavedRecord<PlayerUpgradeData>
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }

    public PlayerUpgradeData Copy() => (PlayerUpgradeData)MemberwiseClone();
}
