namespace Game.World.Records;

/// <summary>A building that stands in a country.</summary>
public sealed class PlayerBuildingData : ISavedRecord<PlayerBuildingData>
{
    public string Key { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; }

    public PlayerBuildingData Copy() => (PlayerBuildingData)MemberwiseClone();
}
