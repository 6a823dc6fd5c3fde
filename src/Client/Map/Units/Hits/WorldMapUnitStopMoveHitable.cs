/*
 * Each hit ends the unit's movement through the given system, ignoring the data.
 */
using Engine.Input.Detectors;

namespace Client.Map.Units.Hits;

/// <summary>Stops a unit.</summary>
public sealed class WorldMapUnitStopMoveHitable : BaseMovementWorldMapUnitHitable
{
    public override void Hit(DetectedData? data = null) => MovementWorldMapUnitSystem.StopMove();
}
