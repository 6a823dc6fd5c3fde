namespace Game.Military.Armies;

/// <inheritdoc cref="IArmyUnitUpgradeLevelData"/>
public sealed class ArmyUnitUpgradeLevelData : IArmyUnitUpgradeLevelData
{
    public int Level { get; set; }
    public float Price { get; set; }
    public float AddPower { get; set; }
    public string Description { get; set; } = "";
}
