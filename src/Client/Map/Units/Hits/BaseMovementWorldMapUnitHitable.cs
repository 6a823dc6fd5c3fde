using Engine.Input.Hits;

namespace Client.Map.Units.Hits;

/// <summary>Does something to the way of a unit on the map.</summary>
public abstract class BaseMovementWorldMapUnitHitable : BaseHitable
{
    public required IMovementWorldMapUnitSystem MovementWorldMapUnitSystem { get; init; }
}
