namespace Game.World.Records;

/// <summary>The industries of a country.</summary>
public sealed class PlayerProductionsData : ISavedRecord<PlayerProductionsData>
{
    public List<PlayerProductionBuildingData> Buildings { get; set; } = [];

    public PlayerProductionsData Copy() => new() { Buildings = Buildings.CopyAll() };
}
