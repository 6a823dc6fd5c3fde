using Engine.Input.Hits;

namespace Client.Map.Units.Hits;

/// <summary>Does something to the attack of a unit on the map.</summary>
public abstract class BaseAttackWorldMapUnitHitable : BaseHitable
{
    public required IAttackWorldMapUnitSystem AttackWorldMapUnitSystem { get; init; }
}
