namespace Game.World.Countries;

/// <summary>A building and the level it starts with.</summary>
public sealed class BuildingDataPreset
{
    public string Key { get; set; } = "";
    public int Level { get; set; }
}
