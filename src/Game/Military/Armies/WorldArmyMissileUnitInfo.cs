namespace Game.Military.Armies;

/// <inheritdoc cref="IWorldArmyMissileUnitInfo"/>
public sealed class WorldArmyMissileUnitInfo : ArmyUnitInfo, IWorldArmyMissileUnitInfo
{
    public int MaxCount { get; set; }
}
