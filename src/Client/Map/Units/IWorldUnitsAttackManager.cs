namespace Client.Map.Units;

/// <summary>Knows whether a unit on the map is choosing its target.</summary>
public interface IWorldUnitsAttackManager
{
    bool IsWorldUnitStartAttack { get; }
}
