namespace Game.Military.Armies;

/// <summary>A missile, of which only so many can be in stock.</summary>
public interface IWorldArmyMissileUnitInfo : IArmyUnitInfo
{
    int MaxCount { get; set; }
}
